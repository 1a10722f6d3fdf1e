// Where a guide's arrow finds a control.
#pragma once

#include "core/geometry.h"

class Object;

// The middle of the control's width, from the pivot of another object and in its units. Height: 0 is the control's
// lower edge, 1 its upper one.
Vec2 MiddleOf(const Object& control, const Object& seenFrom, float height = 0.5f);
