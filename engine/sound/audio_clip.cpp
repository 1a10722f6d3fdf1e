#include "engine/sound/audio_clip.h"

#include <cmath>

#include "core/log.h"

AudioClip::AudioClip(std::string name, Bytes file) : name(std::move(name)) {
  SoundFile sound(file);
  channels_ = sound.channels;
  rate_ = sound.rate;
  frames_ = sound.frames;
  constexpr double longestInMemory = 3;
  if (Length() > longestInMemory) {
    file_ = std::move(file);
    return;
  }
  samples_ = sound.Read(frames_);
  if (samples_.empty()) throw BadSound("holds no sound");
  frames_ = int64_t(samples_.size()) / channels_;  // a damaged file may promise more
}

Asset<AudioClip> LoadAudioClip(std::string_view name, Bytes file) {
  try {
    return std::make_shared<AudioClip>(std::string(name), std::move(file));
  } catch (const BadSound& problem) {
    Log::Error("sound {}: {}", name, problem.what());
    return nullptr;
  }
}

ClipReader::ClipReader(Asset<AudioClip> clip) : clip_(std::move(clip)) {
  if (!clip_->file_.empty()) file_.emplace(clip_->file_);
}

void ClipReader::MoveTo(double time) {
  next_ = std::clamp<int64_t>(std::llround(time * Rate()), 0, clip_->frames_);
  if (file_) file_->MoveTo(next_);
}

std::vector<float> ClipReader::Read(double seconds) {
  const int64_t most = std::llround(seconds * Rate());
  if (file_) return file_->Read(most);
  const int64_t first = std::exchange(next_, std::min(next_ + most, clip_->frames_));
  const float* const samples = clip_->samples_.data();
  return {samples + first * Channels(), samples + next_ * Channels()};
}
