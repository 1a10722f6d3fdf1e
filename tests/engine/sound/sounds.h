// Sounds for tests: a tone of 200 Hz, encoded as content is. It starts and ends at its peak, where any gap is a step.
#pragma once

#include <fmt/format.h>
#include <sndfile.h>

#include <cmath>
#include <numbers>

#include "core/files.h"
#include "engine/sound/audio_clip.h"

struct Tone {
  double seconds = 1;
  int format = SF_FORMAT_WAV | SF_FORMAT_PCM_16;
  int channels = 1;
  int rate = 44'100;
  float level = 0.5f;
};

inline Bytes Encode(const Tone& tone) {
  FILE* const kept = std::tmpfile();
  SF_INFO info{.samplerate = tone.rate, .channels = tone.channels, .format = tone.format};
  SNDFILE* const file = sf_open_fd(fileno(kept), SFM_WRITE, &info, false);
  std::vector<float> samples;
  for (int i = 0; i < int(tone.seconds * tone.rate); ++i)
    samples.insert(samples.end(), size_t(tone.channels),
                   tone.level * std::cos(float(i) / float(tone.rate) * 200 * 2 * std::numbers::pi_v<float>));
  sf_write_float(file, samples.data(), sf_count_t(samples.size()));
  sf_close(file);
  Bytes encoded = Files::Read(fmt::format("/proc/self/fd/{}", fileno(kept))).value();
  std::fclose(kept);
  return encoded;
}

inline Asset<AudioClip> MakeClip(const Tone& tone = {}, std::string name = "tone") {
  return std::make_shared<AudioClip>(std::move(name), Encode(tone));
}
