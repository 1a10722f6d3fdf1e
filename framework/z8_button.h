// Z8Button: the button of every screen. It shrinks while it is held and springs back; one is pressed at a time.
#pragma once

#include "core/geometry.h"
#include "engine/component.h"
#include "engine/event.h"
#include "engine/motion/tween.h"
#include "resources/common_se.h"

class Image;
class Sprite;

class Z8Button : public Component {
 public:
  enum class BUTTON_TYPE { P, N };  // N stands still

  Event<> OnClick;
  Event<> OnLongClick;  // held for about a second; only with long_click

  Image* TargetImage();  // null for a button without a picture
  void SetColor(Colour colour);
  void PlayClickSE() const;
  void SetClickSe(Manager::CommonSE se) { clickSE = se; }
  void ReleaseUmpire();  // lets others be pressed though this one still is

  void OnPointerDown(PointerEvent& event) override;
  void OnPointerClick(PointerEvent& event) override;
  void OnPointerExit(PointerEvent& event) override;
  void OnGroupChanged() override;
  void OnEnable() override { OnGroupChanged(); }
  void OnDisable() override { ReleaseUmpire(); }
  static void Describe(Description& d);

 private:
  void Click(Vec2 position);
  bool IsLongClick() const;
  void Release();
  void Squash(float change);
  void ShowPressed();
  void ShowReleased();

  Task<> WatchRelease();
  Task<> WatchLongClick();
  Task<> RepeatClicks();
  Task<> CoolDown();

  BUTTON_TYPE _type = BUTTON_TYPE::P;
  Manager::CommonSE clickSE = Manager::CommonSE::none;
  Asset<Sprite> on_click_spr;    // shown while pressed
  bool long_click = false;       // tells long clicks apart
  bool unlimited_click = false;  // clicks on and on while held
  float _scaleWidth = 0.05f;     // what the scale loses while held

  bool _isEnabled = true;   // takes a press and a click; off from the release until a moment after it
  bool _isPressed = false;  // from the press to that moment
  bool _isPressedForUnlimited = false;
  bool _groupsAllowInteraction = true;
  double press_time = 0;
  Vec2 longClickBeginPos;
  Asset<Sprite> main_spr;
  Ref<Image> _targetImageCache;
  Sequence squashing{*this};
};

std::span<const EnumName<Z8Button::BUTTON_TYPE>> NamesOf(Z8Button::BUTTON_TYPE);
