// Plays recipes of soft sounds into WAV files. A recipe's lines:
//   length 32          the sound ends after that many seconds and can be repeated without a gap (optional)
//   bell 0 0.25 0.5 C5 - E5+G5      instrument, start, seconds from note to note, loudness, notes; "-" is a rest
// What follows a # is a remark.
#pragma once

#include "core/formats/bytes.h"

namespace Content {

OrError<Bytes> PlayRecipe(std::string_view recipe);

}  // namespace Content
