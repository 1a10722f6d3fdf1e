// The characteristics of a run as icons, the newest first. A balloon explains the icon that the player touches.
#pragma once

#include "training/views/marks.h"

class Canvas;

namespace Ikusei {

std::string CharacteristicIconName(int id);

class CharacteristicButton : public Component {
 public:
  // A finger touches the icon; a finger moves onto it.
  Event<> onClickCharacteristicButton, onEnterCharacteristicButton;

  void SetSprite(CharacteristicId id);  // the icon appears when its picture is loaded
  void SetHeld(bool isHeld);            // marks a characteristic that the run has, among those that a form asks for
  void Emit();                          // makes the icon glow
  void Absorb();                        // ends the glow

  void OnPointerDown(PointerEvent&) override { onClickCharacteristicButton.Raise(); }
  void OnPointerEnter(PointerEvent&) override { onEnterCharacteristicButton.Raise(); }
  void OnPointerClick(PointerEvent&) override {}  // keeps the click from what is behind the icon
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
  // Returns a text that the balloon adds to the explanation, or an empty one.
  std::function<std::string(CharacteristicId)> advice;
  static void Describe(Description& d);

 private:
  void AddCharacteristic(CharacteristicId id);
  void ShowCharacteristicInfo(CharacteristicId id);
  void ChangeCharacteristicInfo(CharacteristicId id);  // only while the balloon is shown
  void SetGlowing(CharacteristicId id);

  Ref<Canvas> front;  // in front while the balloon is shown: its touch screen then covers everything around the list
  Ref<Object> characteristicButtonParent, noCharacteristicText, characteristicTouchScreen;
  Ref<CanvasGroup> characteristicInfo;
  Ref<Text> characteristicInfoTitle, characteristicInfoText;

  std::map<CharacteristicId, Ref<CharacteristicButton>> characteristicButtonDic;
  CharacteristicId emitButtonId{};
  Tween tweener;
};

}  // namespace Ikusei
