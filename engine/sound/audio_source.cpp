/*
 * Plays a clip by keeping its start moment on the mixer's clock and, where there is a device, a
 * SoundingClip that feeds it. Position and end come from that clock alone, so they are the same
 * without a device. PlayFrom begins by calling Stop, and OnLateUpdate keeps the samples coming.
 */
#include "engine/sound/audio_source.h"

#include "engine/description.h"
#include "engine/sound/sound_device.h"
#include "engine/world.h"

static const KnownComponent<AudioSource> knownAudioSource;

static Mixer& TheMixer() { return *World::Current().mixer; }

void AudioSource::SetClip(Asset<AudioClip> clip) {
  Stop();
  clip_ = std::move(clip);
}

void AudioSource::SetLoops(bool loops) {
  if (loops_ == loops) return;
  // Both are read before Stop, which empties begun_ and would make them false and 0.
  const bool wasPlaying = IsPlaying();
  const double time = Time();
  Stop();
  loops_ = loops;
  if (wasPlaying) PlayFrom(time);  // samples that were decoded in advance don't fit any more
}

void AudioSource::Stop() {
  begun_.reset();
  ear_.reset();
  if (sounding_) TheMixer().FadeOut(std::exchange(sounding_, nullptr));
}

void AudioSource::PlayFrom(double seconds) {
  Stop();
  if (!clip_ || !IsRunning()) return;
  // Dated back so that Elapsed gives the position: started from 2 s when the clock shows 10 s, it
  // holds 8 s.
  begun_ = TheMixer().Now() - ToNanoseconds(seconds);
  const auto& device = TheMixer().Device();
  sounding_ = device ? std::make_shared<SoundingClip>(device, clip_, seconds, loops_) : nullptr;
}

double AudioSource::Elapsed() const { return double(TheMixer().Now() - *begun_) * 1e-9; }

bool AudioSource::IsPlaying() const { return begun_ && (loops_ || Elapsed() + timeSlack < clip_->Length()); }

// A looping clip of 4 s is at 1 s after 9 s.
double AudioSource::Time() const { return IsPlaying() ? std::fmod(Elapsed(), clip_->Length()) : 0; }

float AudioSource::Loudness() const {
  if (!IsPlaying()) return 0;
  constexpr double heardTogether = 0.05;
  // A reader of its own, so that measuring doesn't move the one that feeds the device.
  if (!ear_) ear_.emplace(clip_);
  ear_->MoveTo(Time());
  const std::vector<float> samples = ear_->Read(heardTogether);
  double sum = 0;
  // Squares keep opposite samples from cancelling out: 0.5 and -0.5 give 0.5, not 0.
  for (const float sample : samples) sum += sample * sample;
  return samples.empty() ? 0 : float(std::sqrt(sum / double(samples.size())));
}

void AudioSource::OnLateUpdate() {
  if (!IsPlaying()) return;
  const std::shared_ptr<SoundDevice> former = sounding_ ? sounding_->Device() : nullptr;
  if (former != TheMixer().Device()) PlayFrom(Time());
  if (sounding_) sounding_->Update(volume_ * TheMixer().Gain(group_));
}

void AudioSource::OnDisable() { Stop(); }

void AudioSource::Describe(Description& d) {
  d.Property("clip", &AudioSource::Clip, &AudioSource::SetClip);
  d.Property("volume", &AudioSource::Volume, &AudioSource::SetVolume);
  d.Property("loop", &AudioSource::Loops, &AudioSource::SetLoops);
  d.Property("group", &AudioSource::Group, &AudioSource::SetGroup);
  d.Members<&AudioSource::Play, &AudioSource::Stop>();
}
