/*
 * Adds up the finger's movement until Take collects it, and separately measures each touch to tell
 * a tap from a drag.
 */
#include "minigames/common/drag_pad.h"

#include "engine/description.h"
#include "engine/input/pointer.h"
#include "engine/time.h"

static const KnownComponent<DragPad> knownDragPad;

void DragPad::OnPointerDown(PointerEvent& event) {
  event.dragsAtOnce = true;
  last = Pointer::PointOn(object, event.position);
  length = 0;
  downAt = Time::Now();
}

void DragPad::Follow(const PointerEvent& event) {
  // Without a previous position the step is zero, so the pad never jumps to the finger.
  const Vec2 point = Pointer::PointOn(object, event.position), step = point - last.value_or(point);
  way += step;
  if (step != Vec2{}) movedAt = Time::Now();
  length += std::hypot(step.x, step.y);
  last = point;
}

void DragPad::Release() {
  constexpr float still = 24;
  constexpr double longest = 0.3;
  // `length` is the whole path, so a circle back to the start is no tap. Clearing `last` lets a
  // touch raise at most one tap.
  if (std::exchange(last, std::nullopt) && length < still && Time::Now() - downAt < longest) tapped.Raise();
}

bool DragPad::IsMoving() const {
  constexpr double rest = 0.1;
  return Time::Now() - movedAt < rest;
}

void DragPad::OnDisable() {
  last.reset();
  way = {};
}

void DragPad::Describe(Description& d) { d.Field("tapped", &DragPad::tapped); }
