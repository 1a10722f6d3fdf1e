// The values that describe particles, as templates write them.
#pragma once

#include "core/geometry.h"

struct Range {  // "3", or "3,5": each particle gets a value in between
  float from = 0, to = 0;
  Range() = default;
  Range(float both) : Range(both, both) {}
  Range(float from, float to) : from(from), to(to) {}
};
void ReadValue(std::string_view text, Range& value);

struct Burst {  // "14", or "0.3,14": the seconds after which they appear, and how many
  float time = 0;
  int count = 0;
};
void ReadValue(std::string_view text, Burst& value);

// A colour, or one that changes from 0 to 1: "#ffe9a8" or "0,white 0.7,#ffe9a8 1,#ffe9a800".
class Gradient {
 public:
  struct Key {
    float at;
    Colour colour;
  };
  Gradient(Colour colour = {}) : keys_{{0, colour}} {}
  explicit Gradient(std::vector<Key> keys) : keys_(std::move(keys)) {}  // at least one key, in ascending order
  Colour At(float at) const;

 private:
  std::vector<Key> keys_;
};
void ReadValue(std::string_view text, Gradient& value);
