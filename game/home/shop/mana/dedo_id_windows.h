// The maker's web store in the game: its banner, and the notices of what the player has done there.
#pragma once

#include "data/account/dedo_id.h"
#include "popup/windows/popup_window.h"

class Text;
class Z8Button;

namespace Home {

class DedoIdBanner : public Component {
 public:
  void Setup(Manager::DedoIdWindowType windowType, Object& parent);  // its pages open below the parent
  static void Describe(Description& d);

 private:
  Ref<Z8Button> button;
};

class DedoIdNewPurchaseWindow : public PopupWindow {
 public:
  void Init(Callback<> closeCallback);
  static void Describe(Description& d);

 private:
  Ref<Text> text;
};

class DedoIdNewSerialCodeEnteredWindow : public PopupWindow {
 public:
  void Init(Callback<> closeCallback) { Open(std::move(closeCallback), CallsBack::WhenClosed); }
};

}  // namespace Home
