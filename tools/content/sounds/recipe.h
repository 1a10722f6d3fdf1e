// Plays recipes of music and sounds into Ogg Vorbis files, as loud as their role asks. A line of a recipe is an
// instrument of sampler.cpp with its notes:
//   bell 0 0.25 0.5 C5 - E5+G5      its start, seconds from note to note, loudness, notes
// A note is held until the next one if its instrument can hold it; "-" holds on, "." is silent. Other lines:
//   echo 0.4           the room: from 0 to 1
//   length 32          the sound ends after that many seconds, and can be repeated without a gap
//   voice              somebody speaks: in one channel
// Music is written in parts, whose lines leave out the start. It is always repeated.
//   tempo 96 3                      beats a minute, beats a bar (4 if left out)
//   [A] Dm Gm/Bb C7,A7 Dm           the part's chords, one a bar; those with commas share one
//   flute 0.8 A5 - F5 | G5          bars of notes, which share the time of their bar evenly
//   harp 0.4 G3: a b c b            the notes of the chord from G3 upwards: a is the lowest, * all of them
//   bass 0.6 E2: 1 - 5              steps of the chord's scale; 1 is its root (or what stands after the slash)
//   [B = A] Dm Gm C F               like A, but with these chords; a line replaces those of its instrument in A
//   play A B A                      the order of the parts
// A line with fewer bars than its part begins again. Drum kits play k(ick) s(nare) and so on: see score.cpp.
// What follows a # is a remark. A recipe that begins with "speech" is spoken (tools/content/speech/speech.h).
#pragma once

#include "tools/content/sounds/loudness.h"

namespace Content {

OrError<Bytes> PlayRecipe(std::string_view recipe, SoundRole role);
OrError<Bytes> PlayRecording(std::string_view file, SoundRole role);  // Ogg, WAV or FLAC

}  // namespace Content
