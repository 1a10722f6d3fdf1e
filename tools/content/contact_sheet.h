// Sheets of pictures, for looking at the art without playing.
#pragma once

#include "tools/content/builder.h"

namespace Content {

// Returns a PNG of all pictures that the subjects stand for. A subject is a size and a look with patterns, as in a list
// ("256x256:portrait chara={1..21}"), or the beginning of names in the catalogue ("card_icon_").
OrError<Bytes> DrawContactSheet(const std::filesystem::path& sources, std::span<const std::string> subjects);

}  // namespace Content
