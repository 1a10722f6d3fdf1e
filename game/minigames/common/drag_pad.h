// DragPad: an area on which a finger steers. What moves follows the finger's way, not its place.
#pragma once

#include "core/geometry.h"
#include "engine/component.h"

class DragPad : public Component {
 public:
  Vec2 Take() { return std::exchange(way, {}); }  // how far the finger has gone since the last call

  void OnPointerDown(PointerEvent& event) override;
  void OnDrag(PointerEvent& event) override;
  void OnEndDrag(PointerEvent&) override { last.reset(); }
  void OnDisable() override;

 private:
  std::optional<Vec2> last;
  Vec2 way;
};
