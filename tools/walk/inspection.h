// What a walk's `inspect` prints: which objects lie at a point of the screen.
#pragma once

#include "core/geometry.h"

namespace Walks {

// Everything that is drawn at this point, from front to back: its path, its rectangle, what it shows, and the line of
// the template that it comes from. Point and rectangle are in canvas units from the screen's lower left corner.
std::vector<std::string> WhatLiesAt(Vec2 point);

}  // namespace Walks
