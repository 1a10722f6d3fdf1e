// DragPad: an area on which a finger steers as on a touchpad: relative to its last position, wherever it lies.
#pragma once

#include "core/geometry.h"
#include "engine/component.h"
#include "engine/event.h"

class DragPad : public Component {
 public:
  Event<> tapped;                                 // the finger was lifted soon, and about where it went down
  Vec2 Take() { return std::exchange(way, {}); }  // how far the finger has gone since the last call
  bool IsMoving() const;                          // also in the short rests of a slow finger

  void OnPointerDown(PointerEvent& event) override;
  void OnPointerUp(PointerEvent&) override { Release(); }
  void OnDrag(PointerEvent& event) override { Follow(event); }
  void OnEndDrag(PointerEvent& event) override;
  void OnDisable() override;
  static void Describe(Description& d);

 private:
  void Follow(const PointerEvent& event);
  void Release();

  std::optional<Vec2> last;  // where the finger was; nothing: it is up
  Vec2 way;
  float length = 0;                 // of its way since it went down
  double downAt = 0, movedAt = -1;  // in game time
};
