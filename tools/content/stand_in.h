// Stand-ins for pictures and sounds that nobody has made yet. The same name always gets the same one.
#pragma once

#include "tools/content/art/composer.h"

namespace Content {

// An emblem on a tile, a banner or a whole place, by its size; as an SVG.
OrError<std::string> StandInPicture(const Composer& composer, std::string_view name, int width, int height);

std::string StandInSound(std::string_view name);  // a recipe: a short chime, or a slow loop for a name with "bgm"

}  // namespace Content
