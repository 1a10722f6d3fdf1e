// The samples of a sound, and the file that holds them.
#pragma once

#include "core/formats/bytes.h"

namespace Content {

struct Samples {
  int rate, channels;         // 1 or 2
  std::vector<float> values;  // from -1 to 1, the channels in turns

  size_t Frames() const { return values.size() / size_t(channels); }
  double Seconds() const { return double(Frames()) / rate; }
};

Bytes ToVorbis(const Samples& sound);

}  // namespace Content
