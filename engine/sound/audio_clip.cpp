/*
 * Loads sounds and hands out their samples. Clips of up to 3 seconds are decoded once and shared
 * by their readers; for longer ones, each reader decodes piece by piece with a SoundFile of its
 * own.
 */
#include "engine/sound/audio_clip.h"

#include <cmath>

#include "core/log.h"

AudioClip::AudioClip(std::string name, Bytes file) : name(std::move(name)), file_(std::move(file)) {
  SoundFile sound(file_);
  channels_ = sound.channels;
  rate_ = sound.rate;
  frames_ = sound.frames;
  // Tries one frame of a short clip now, so that LoadAudioClip can log the problem and return
  // null.
  if (IsShort() && sound.Read(1).empty()) throw BadSound("holds no sound");
}

bool AudioClip::IsShort() const {
  constexpr double longest = 3;
  return Length() <= longest;
}

std::span<const float> AudioClip::Samples() {
  if (samples_.empty()) samples_ = SoundFile(file_).Read(frames_);
  return samples_;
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
  if (clip_->IsShort())
    samples_ = clip_->Samples();
  else
    file_.emplace(clip_->file_);
}

void ClipReader::MoveTo(double time) {
  const int64_t frame = std::clamp<int64_t>(std::llround(time * Rate()), 0, clip_->frames_);
  if (file_) return file_->MoveTo(frame);
  // next_ counts single samples, not frames: frame 100 of a stereo clip is at 200.
  next_ = size_t(frame * Channels());
}

std::vector<float> ClipReader::Read(double seconds) {
  const int64_t most = std::llround(seconds * Rate());
  if (file_) return file_->Read(most);
  // The decoded samples may be fewer than frames_ promises, so next_ is capped; at the end the
  // result is empty.
  const std::span<const float> rest = samples_.subspan(std::min(next_, samples_.size()));
  const std::span<const float> piece = rest.first(std::min(size_t(most * Channels()), rest.size()));
  next_ += piece.size();
  return {piece.begin(), piece.end()};
}
