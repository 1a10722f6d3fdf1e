// Z8ButtonSlide: an area that takes quick slides of a finger to a side, which end where the finger leaves the area or
// reaches an arrow.
#pragma once

#include "engine/event.h"
#include "engine/input/pointer.h"
#include "framework/controls/pressable.h"

using Z8SlideEvent = Event<const PointerEvent&>;  // its delta leads from the release to the press: x > 0 to the left

class Z8ButtonSlide : public Pressable {
 public:
  Z8SlideEvent OnSlide;
  bool IsHighSensitivity = false;  // shorter and slower slides count, too

  void OnPointerDown(PointerEvent& event) override;
  void OnPointerClick(PointerEvent& event) override;
  void OnPointerExit(PointerEvent& event) override;
  void OnDisable() override { LetGo(); }
  static void Describe(Description& d);

 private:
  bool IsSlide(Vec2 way) const;
  bool LetGo();  // returns false if it wasn't pressed

  Manager::CommonSE slideSE = Manager::CommonSE::none;
  Vec2 pressed_pos;
  double pressed_time = 0;
};
