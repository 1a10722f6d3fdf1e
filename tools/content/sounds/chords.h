// Notes and chords by their names. Keys are counted as MIDI does: C4 is 60.
#pragma once

#include "core/formats/bytes.h"

namespace Content {

std::optional<int> KeyOf(std::string_view note);  // "A4", "C#5", "Eb3"

class Chord {
 public:
  static std::optional<Chord> Read(std::string_view name);  // "F", "Dm7", "C/E", "Gsus4"

  // Returns the key of one of the tones, counted from the key `from` upwards: 0 is the lowest tone.
  int Tone(int from, int number) const;
  int Size() const { return int(tones_.size()); }

  // Returns the key of a step of the chord's scale: 1 is the root, the lowest one that isn't below the key `from`.
  int Step(int from, int number) const;

 private:
  int root_, bass_;
  std::vector<int> tones_;  // half-tones above the root
};

}  // namespace Content
