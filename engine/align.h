#pragma once

#include "core/geometry.h"
#include "engine/field_value.h"

// Where something lies in a larger area.
enum class Align { TopLeft, Top, TopRight, Left, Centre, Right, BottomLeft, Bottom, BottomRight };
std::span<const EnumName<Align>> NamesOf(Align);  // "top-left"

// The part of the free room that lies left of it and below it, 0 to 1.
constexpr Vec2 ShareOf(Align align) { return {float(int(align) % 3) / 2, 1 - float(int(align) / 3) / 2}; }
