// Helps to place the steps of the kitchen's tutorials.
#pragma once

#include "core/geometry.h"

class Object;

namespace Cooking {

Vec2 PointOver(const Object& target);  // where to put an arrow that points down at the target, from the screen's centre

}  // namespace Cooking
