/*
 * Gives the held finger's place relative to the face, or zero to look straight ahead.
 */
#include "resources/models/model_look_target.h"

#include "engine/draw/screen.h"
#include "engine/input/pointer.h"

Vec3 ModelLookTarget::GetPosition() {
  if (isReturnZero || !Pointer::IsHeld()) return {};
  const Vec2 finger = Pointer::Position(), screen = Screen::Size();
  // Maps 0 to 1 across the screen onto -1 to 1, the range of center.
  return Vec3{finger.x / screen.x, finger.y / screen.y} * 2 - Vec3{1, 1, 1} - center;
}
