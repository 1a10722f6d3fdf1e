// SoundFile: decodes an Ogg, WAV or FLAC file that lies in memory.
#pragma once

#include <stdexcept>

struct BadSound : std::runtime_error {
  using std::runtime_error::runtime_error;
};

class SoundFile {
 public:
  explicit SoundFile(std::string_view file);  // `file` must outlive this object; throws BadSound

  int channels, rate;  // 1 or 2; frames a second, each with a sample of every channel
  int64_t frames;

  void MoveTo(int64_t frame);
  // Reads up to `most` frames: samples from -1 to 1, channels in turns; empty at the end.
  std::vector<float> Read(int64_t most);

 private:
  std::shared_ptr<struct SoundDecoder> decoder_;
};
