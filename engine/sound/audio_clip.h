// AudioClip: a sound effect, a voice line or a piece of music. Short ones are decoded when they are first played, since
// most of a package's sounds never are; long ones each time, while they play.
#pragma once

#include "core/formats/bytes.h"
#include "engine/asset.h"
#include "engine/sound/sound_file.h"

class AudioClip {
 public:
  AudioClip(std::string name, Bytes file);  // throws BadSound

  const std::string name;
  double Length() const { return double(frames_) / rate_; }  // in seconds

 private:
  friend class ClipReader;
  bool IsShort() const;
  std::span<const float> Samples();  // the decoded samples of a short clip

  const Bytes file_;
  std::vector<float> samples_;
  int channels_, rate_;
  int64_t frames_;
};

// Returns an empty asset for a damaged file, whose name is logged.
Asset<AudioClip> LoadAudioClip(std::string_view name, Bytes file);

// The samples of a clip, piece by piece.
class ClipReader {
 public:
  explicit ClipReader(Asset<AudioClip> clip);

  int Channels() const { return clip_->channels_; }
  int Rate() const { return clip_->rate_; }
  void MoveTo(double time);
  std::vector<float> Read(double seconds);  // samples from -1 to 1, channels in turns; empty at the end

 private:
  Asset<AudioClip> clip_;
  std::optional<SoundFile> file_;   // decodes a long clip
  std::span<const float> samples_;  // the samples of a short clip
  size_t next_ = 0;                 // the index of the next sample in samples_
};
