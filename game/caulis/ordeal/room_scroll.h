// CaulisEventRoomScroll: turns drags over a row of doors into an offset, carries a released drag on, and springs back
// to the nearest door. It knows nothing of the doors.
#pragma once

#include "engine/component.h"
#include "engine/motion/tween.h"

// Places the doors beside each other on an arc, moved by so much of a door: the one in the middle is large and higher.
void SwingDoors(std::span<const Ref<Object>> doors, float offset);

class CaulisEventRoomScroll : public Component {
 public:
  enum class ScrollDirection { Left, Right, None };  // where the doors move

  Task<> PlayScrollAnimation(ScrollDirection scrollDirection, double animationTime);  // by one door

  void OnBeginDrag(PointerEvent& event) override;
  void OnDrag(PointerEvent& event) override;
  void OnEndDrag(PointerEvent& event) override;
  void OnDisable() override { Dispose(); }

  Callback<float> ValueChangeCallbackForScroll;  // the offset, in doors to the right; 0 at rest
  Callback<int> ValueChangeCallbackForIndex;  // 1: the door on the left has come to the middle; -1: that on the right

 private:
  float DoorsIn(const PointerEvent& event) const;  // how far the finger has moved in this frame
  void Snap();
  void Dispose();
  Task<> MoveUpdateAtInertiaSpeed();

  float offset = 0, speed = 0;  // speed: a frame's change
  Work inertia;
  Sequence slide;
};
