#include "minigames/common/drag_pad.h"

#include "engine/input/pointer.h"

static const KnownComponent<DragPad> known;

void DragPad::OnPointerDown(PointerEvent& event) {
  event.dragsAtOnce = true;
  last = Pointer::PointOn(object, event.position);
}

void DragPad::OnDrag(PointerEvent& event) {
  const Vec2 point = Pointer::PointOn(object, event.position);
  way += point - last.value_or(point);
  last = point;
}

void DragPad::OnDisable() {
  last.reset();
  way = {};
}
