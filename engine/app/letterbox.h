// How the game's picture fits a window, and the window the desktop.
#pragma once

#include "core/geometry.h"

// Returns the area of the game's picture in a window of this size: centred, and as large as fits. Black bars fill the
// rest. For a new window, the picture's shape is chosen between 720 x 1280 and 720 x 1559. Pass the size of the result
// as `shape` when the window is resized: screens are laid out for this shape, so it must stay.
Rect PictureIn(Vec2 newWindow);
Rect PictureIn(Vec2 window, Vec2 shape);

// Returns the size of a new window. `room` is the desktop's free area. The window keeps the shape of `wanted`, and
// shrinks to fit with its title bar; with `mayGrow` it takes most of a large desktop's height.
Vec2 WindowSizeIn(Vec2 room, Vec2 wanted, bool mayGrow);
