// Notes and chords by their names. Keys are counted as MIDI does: C4 is 60.
#pragma once

#include "core/formats/bytes.h"

namespace Content {

std::optional<int> KeyOf(std::string_view note);  // "A4", "C#5", "Eb3"

class Chord {
 public:
  static std::optional<Chord> Read(std::string_view name);  // "F", "Dm7", "C/E", "Gsus4"

  // The tones from a key upwards: 0 is the lowest.
  int Tone(int from, int number) const;
  int Size() const { return int(tones_.size()); }

  // The nth step of its scale, whose root lies in the octave above a key.
  int Step(int from, int number) const;

 private:
  int root_, bass_;
  std::vector<int> tones_;  // half-tones above the root
};

}  // namespace Content
