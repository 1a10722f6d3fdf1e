// The characteristics of a run as icons, the newest first, with a balloon that explains the one that is touched.
#pragma once

#include "training/views/marks.h"

class Canvas;

namespace Ikusei {

std::string CharacteristicIconName(int id);

class CharacteristicButton : public Component {
 public:
  Event<> onClickCharacteristicButton, onEnterCharacteristicButton;  // a finger lands on it; moves onto it

  void SetSprite(CharacteristicId id);  // it is seen when the picture has come
  void SetHeld(bool isHeld);            // marks it among those that a form asks for
  void Emit();                          // glows
  void Absorb();

  void OnPointerDown(PointerEvent&) override { onClickCharacteristicButton.Raise(); }
  void OnPointerEnter(PointerEvent&) override { onEnterCharacteristicButton.Raise(); }
  void OnPointerClick(PointerEvent&) override {}  // keeps the click from what lies behind
  static void Describe(Description& d);

 private:
  Ref<Image> image;
  Ref<Object> heldMark;
};

class CharacteristicList : public Component {
 public:
  void Show(const std::vector<CharacteristicId>& ids);  // in the order in which they were gained
  void MarkHeld(const std::vector<CharacteristicId>& held);
  void HideCharacteristicInfo();
  Event<> onShowInfo;
  std::function<std::string(CharacteristicId)> advice;  // what the balloon adds to the explanation, or none
  static void Describe(Description& d);

 private:
  void AddCharacteristic(CharacteristicId id);
  void ShowCharacteristicInfo(CharacteristicId id);
  void ChangeCharacteristicInfo(CharacteristicId id);  // only while the balloon is shown
  void SetGlowing(CharacteristicId id);

  Ref<Canvas> front;  // while the balloon is shown, its touch screen lies over all that stands around the list
  Ref<Object> characteristicButtonParent, noCharacteristicText, characteristicTouchScreen;
  Ref<CanvasGroup> characteristicInfo;
  Ref<Text> characteristicInfoTitle, characteristicInfoText;

  std::map<CharacteristicId, Ref<CharacteristicButton>> characteristicButtonDic;
  CharacteristicId emitButtonId{};
  Tween tweener;
};

}  // namespace Ikusei
