// Z8Button: the button of every screen. Only one is pressed at a time.
#pragma once

#include "core/geometry.h"
#include "engine/event.h"
#include "framework/controls/pressable.h"

class Sprite;

class Z8Button : public Pressable {
 public:
  Event<> OnClick;
  Event<> OnLongClick;      // held for about a second
  bool long_click = false;  // distinguishes long clicks

  void SetColor(Colour colour);
  void PlayClickSE() const;
  void SetClickSe(Manager::CommonSE se) { clickSE = se; }
  void LetGo();          // ends a press without a click
  void ReleaseUmpire();  // lets others be pressed though this one still is

  void OnPointerDown(PointerEvent& event) override;
  void OnPointerClick(PointerEvent& event) override;
  void OnPointerExit(PointerEvent&) override { LetGo(); }
  void OnDisable() override;
  static void Describe(Description& d);

 private:
  void Click(Vec2 position);
  bool IsLongClick() const;
  void ShowPressed();
  void ShowReleased();

  Task<> WatchRelease();
  Task<> WatchLongClick();
  Task<> RepeatClicks();
  Task<> CoolDown();

  Manager::CommonSE clickSE = Manager::CommonSE::none;
  Asset<Sprite> on_click_spr;    // shown while pressed
  bool unlimited_click = false;  // clicks on and on while held

  bool _isEnabled = true;  // off from the release until it is ready for the next press; till then _isPressed stays on
  double press_time = 0;
  Vec2 longClickBeginPos;
  Asset<Sprite> main_spr;
  Work watching;  // how long it is held
};
