// DragPad: an area that works like a touchpad: only the finger's movement counts, not where it touches.
#pragma once

#include "core/geometry.h"
#include "engine/component.h"
#include "engine/event.h"

class DragPad : public Component {
 public:
  Event<> tapped;                                 // raised when the finger lifts soon, close to where it touched
  Vec2 Take() { return std::exchange(way, {}); }  // returns how far the finger has moved since the last call
  bool IsMoving() const;                          // also true during a slow finger's short stops

  void OnPointerDown(PointerEvent& event) override;
  void OnPointerUp(PointerEvent&) override { Release(); }
  void OnDrag(PointerEvent& event) override { Follow(event); }
  void OnDisable() override;
  static void Describe(Description& d);

 private:
  void Follow(const PointerEvent& event);
  void Release();

  std::optional<Vec2> last;  // the finger's last position; none if it doesn't touch the pad
  Vec2 way;
  float length = 0;                 // the distance covered since the touch began
  double downAt = 0, movedAt = -1;  // in game time
};
