// How the game's picture fits a window, and the window the desktop.
#pragma once

#include "core/geometry.h"

// Where the picture lies in a window of this size: centred, and as large as fits. Black bars fill the rest. The shape
// of the picture, between 720 x 1280 and 720 x 1559, is chosen for a new window. It stays the same when the window is
// resized, since screens are laid out for it.
Rect PictureIn(Vec2 newWindow);
Rect PictureIn(Vec2 window, Vec2 shape);

// The size of a new window of this shape in this room. It shrinks to fit with its title bar, and if it `mayGrow`, it
// takes most of a large desktop's height.
Vec2 WindowSizeIn(Vec2 room, Vec2 wanted, bool mayGrow);
