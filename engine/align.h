#pragma once

#include "core/geometry.h"
#include "engine/field_value.h"

// The position of a rectangle inside a larger one.
enum class Align { TopLeft, Top, TopRight, Left, Centre, Right, BottomLeft, Bottom, BottomRight };
std::span<const EnumName<Align>> NamesOf(Align);  // "top-left", as templates write it

// How much of the free room lies left of the smaller rectangle, and how much below it: 0 to 1.
constexpr Vec2 ShareOf(Align align) { return {float(int(align) % 3) / 2, 1 - float(int(align) / 3) / 2}; }
