// Positions for the steps of the kitchen's tutorials.
#pragma once

#include "core/geometry.h"

class Object;

namespace Cooking {

Vec2 PointOver(const Object& target);  // where an arrow stands that points down at it, from the screen's middle

}  // namespace Cooking
