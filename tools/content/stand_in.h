// Stand-ins for pictures and sounds that nobody has made yet. The same name always gets the same one.
#pragma once

#include "tools/content/art/composer.h"

namespace Content {

// Returns an SVG: for small pictures a tile with an emblem, for larger ones a landscape.
OrError<std::string> StandInPicture(const Composer& composer, std::string_view name, int width, int height);

// Returns a recipe from which the content builder makes the sound: a short chime, or slow music if the name contains
// "bgm".
std::string StandInSound(std::string_view name);

}  // namespace Content
