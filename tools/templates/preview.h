// Pictures of templates and scenes as a player sees them.
#pragma once

#include "engine/draw/bitmap.h"

// Draws it on a normal screen and, beside it, on a tall one.
Bitmap DrawOnBothScreens(std::string_view templateOrScene);
