// Where a guide's arrow finds a control.
#pragma once

#include "core/geometry.h"

class Object;

// Returns a place in the middle of the control's width, relative to the pivot of `seenFrom` and in its units. height: 0
// is the control's lower edge, 1 its upper one.
Vec2 MiddleOf(const Object& control, const Object& seenFrom, float height = 0.5f);
