// Plays recipes of soft sounds into WAV files, or Ogg Vorbis ones when they are long. A recipe's lines:
//   length 32          the sound ends after that many seconds and can be repeated without a gap (optional)
//   echo 0.4           it sounds in a room (optional)
//   voice              as the first line: half the sample rate, and always Vorbis (optional)
//   bell 0 0.25 0.5 C5 - E5+G5      instrument, start, seconds from note to note, loudness, notes; "-" is a rest
// What follows a # is a remark. A recipe that begins with "speech" is spoken (tools/content/speech/speech.h).
#pragma once

#include "tools/content/sounds/loudness.h"

namespace Content {

OrError<Bytes> PlayRecipe(std::string_view recipe, SoundRole role);

}  // namespace Content
