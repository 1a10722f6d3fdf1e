// Brings each sound to the loudness that its role in the game asks for, so that no recipe has to care.
#pragma once

#include "tools/content/sounds/samples.h"

namespace Content {

enum class SoundRole { Music, Ambience, Voice, Tap, Window, Gain, Moment, Film };

// Returns the role that the words in an asset's name tell.
SoundRole RoleOf(std::string_view name);

// Also keeps the peaks between the samples below what a speaker can play.
void BringToLevel(Samples& sound, SoundRole role);

}  // namespace Content
