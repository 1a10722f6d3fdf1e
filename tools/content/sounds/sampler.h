// Plays notes on the sampled instruments of a General MIDI soundfont, in a room.
#pragma once

#include "tools/content/sounds/samples.h"

namespace Content {

struct Instrument {
  std::string_view name;
  int bank, program;
  double level = 1;   // evens out how loud the soundfont's instruments are beside each other
  double place = 0;   // from -1, the left, to 1
  bool rings = true;  // its tones die away by themselves. Others are held until their line's next note
  double glide = 0;   // half-tones that a tone rises by while it sounds
  int key = 0;        // if set, the only key that it plays, whatever note is written

  bool IsKit() const { return bank == 128; }  // of drums: each key is another one
};

const Instrument* FindInstrument(std::string_view name);

struct Note {
  double start, seconds;
  int key;            // as MIDI counts: 60 is C4
  double accent = 1;  // how hard it is struck
};

// What one instrument plays, at one loudness.
struct Line {
  const Instrument* instrument;
  double loudness;
  std::vector<Note> notes;
};

// Returns stereo sound until the last tone and its echo have died away. `room` is how much echo there is, from 0 to 1.
Samples Play(const std::vector<Line>& lines, double room);

}  // namespace Content
