// CaulisEventRoomScroll: turns dragging into the scroll offset of a row of doors. When the finger lets go, it slows
// down and springs back to the nearest door. It only reports the offset; its owner moves the doors.
#pragma once

#include "engine/component.h"
#include "engine/motion/tween.h"

// Places the doors beside each other on an arc. The one in the middle is larger and higher. `offset` moves them, in
// doors.
void SwingDoors(std::span<const Ref<Object>> doors, float offset);

class CaulisEventRoomScroll : public Component {
 public:
  enum class ScrollDirection { Left, Right, None };  // the direction in which the doors move

  Task<> PlayScrollAnimation(ScrollDirection scrollDirection, double animationTime);  // scrolls by one door

  void OnBeginDrag(PointerEvent& event) override;
  void OnDrag(PointerEvent& event) override;
  void OnEndDrag(PointerEvent& event) override;
  void OnDisable() override { Dispose(); }

  Callback<float> ValueChangeCallbackForScroll;  // receives the offset, in doors to the right; 0 at rest
  // Receives 1 when the door on the left reaches the middle, -1 for the one on the right.
  Callback<int> ValueChangeCallbackForIndex;

 private:
  float DoorsIn(const PointerEvent& event) const;  // how far the finger has moved since the last frame, in doors
  void Snap();
  void Dispose();
  Task<> MoveUpdateAtInertiaSpeed();

  float offset = 0, speed = 0;  // speed: the change of the offset per frame
  Work inertia;
  Sequence slide;
};
