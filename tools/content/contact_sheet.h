// Sheets of pictures, for looking at the art without playing.
#pragma once

#include "tools/content/builder.h"

namespace Content {

// A PNG of all pictures that these stand for. Each is a look with patterns, as in a list ("portrait chara={1..21}"),
// after its size ("256x256:"); or the beginning of names in the catalogue ("card_icon_").
OrError<Bytes> DrawContactSheet(const std::filesystem::path& sources, std::span<const std::string> subjects);

}  // namespace Content
