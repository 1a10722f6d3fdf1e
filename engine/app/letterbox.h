// How the game's picture fits a window, and the window the desktop.
#pragma once

#include "core/geometry.h"

// Where the picture lies in a window of this size: centred, as large as fits, and between 720 x 1280 and 720 x 1559 in
// shape. Black bars fill the rest.
Rect PictureIn(Vec2 window);

// The wanted size of a window, scaled down if need be so that it fits this room with its title bar.
Vec2 ShrunkToFit(Vec2 wanted, Vec2 room);
