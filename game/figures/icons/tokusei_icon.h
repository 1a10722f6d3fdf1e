// The plate of a characteristic: as a button that explains it, and as an entry of a filter.
#pragma once

#include "data/mission/characteristic_table.h"
#include "engine/component.h"

class CanvasGroup;
class Image;
class Text;
class Z8Button;

// Measures 136 x 38, unless a grid changes its size.
class MiniTokuseiButton : public Component {
 public:
  void Init(Manager::CharacteristicId id, Object* parent, bool isButtonEnable);  // parent: where the popup opens
  void SetTokuseiWin();                                                          // opens the popup
  static void Describe(Description& d);

 private:
  Ref<Image> image;
  Ref<Z8Button> tokuseiButton;
  Manager::CharacteristicId id{};
  Ref<Object> parent;
};

// The popup with name and description. Any tap closes it.
class MiniTokuseiWin : public Component {
 public:
  void SetWindow(const Manager::CharacteristicTable::Info& info);
  void Close();
  static void Describe(Description& d);

 private:
  Ref<Text> m_tokuseiName, m_tokuseiDes;
  Ref<Object> m_rect;
  Ref<CanvasGroup> m_canvasGroup;
};

class ShiboriTokusei : public Component {
 public:
  void Init(Manager::CharacteristicId id, Callback<> onTap);
  Manager::CharacteristicId ID() const { return characteristicId; }
  void ShowCheckObj(bool active);
  static void Describe(Description& d);

 private:
  Ref<Object> checkObj;
  Ref<Z8Button> z8Button;
  Ref<Image> img;
  Manager::CharacteristicId characteristicId{};
};
