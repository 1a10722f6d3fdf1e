// The maker's web store (dedo ID): the banner that leads to it, and the notices about what the player has bought or
// entered there.
#pragma once

#include "data/account/dedo_id.h"
#include "popup/windows/popup_window.h"

class Text;
class Z8Button;

namespace Home {

class DedoIdBanner : public Component {
 public:
  void Setup(Manager::DedoIdWindowType windowType, Object& parent);  // the web pages open as children of `parent`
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
