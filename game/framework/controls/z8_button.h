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
  bool long_click = false;  // whether a long press raises OnLongClick instead of OnClick

  void SetColor(Colour colour);
  void PlayClickSE() const;
  void SetClickSe(Manager::CommonSE se) { clickSE = se; }
  void LetGo();          // ends a press without a click
  void ReleaseUmpire();  // lets other buttons be pressed though this one is still held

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

  // False from the release until the button is ready for the next press; till then _isPressed stays true.
  bool _isEnabled = true;
  double press_time = 0;
  Vec2 longClickBeginPos;
  Asset<Sprite> main_spr;
  Work watching;  // the task that measures how long the button is held
};
