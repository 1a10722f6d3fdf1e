/*
 * Turns a control's world corners into a point that an arrow can use.
 */
#include "tutorial/pointing.h"

#include "engine/object.h"

Vec2 MiddleOf(const Object& control, const Object& seenFrom, float height) {
  const auto corners = control.WorldCorners();
  const Vec3 lower = (corners[0] + corners[3]) * 0.5f, upper = (corners[1] + corners[2]) * 0.5f;
  // Assumes that seenFrom is unrotated and scaled alike in x and y.
  return (lower + (upper - lower) * height - seenFrom.WorldPosition()).Flat() / seenFrom.WorldScale().x;
}
