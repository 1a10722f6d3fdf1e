#include "engine/sound/audio_source.h"

#include "engine/description.h"
#include "engine/sound/sound_device.h"
#include "engine/world.h"

static const KnownComponent<AudioSource> known;

static Mixer& TheMixer() { return *World::Current().mixer; }

void AudioSource::SetClip(Asset<AudioClip> clip) {
  Stop();
  clip_ = std::move(clip);
}

void AudioSource::SetLoops(bool loops) {
  if (loops_ == loops) return;
  const double time = Time();
  loops_ = loops;
  if (begun_) SetTime(time);  // what was decoded ahead no longer holds
}

void AudioSource::Play() {
  if (clip_ && IsRunning()) SetTime(0);
}

void AudioSource::Stop() {
  begun_.reset();
  sounding_.reset();
}

void AudioSource::SetTime(double seconds) {
  begun_ = TheMixer().Now() - ToNanoseconds(seconds);
  sounding_.reset();
}

double AudioSource::Elapsed() const { return double(TheMixer().Now() - *begun_) * 1e-9; }

bool AudioSource::IsPlaying() const { return begun_ && (loops_ || Elapsed() + timeSlack < clip_->Length()); }

double AudioSource::Time() const { return IsPlaying() ? std::fmod(Elapsed(), clip_->Length()) : 0; }

float AudioSource::Loudness() const {
  if (!IsPlaying()) return 0;
  constexpr double heardTogether = 0.05;
  ClipReader reader(clip_);
  reader.MoveTo(Time());
  const std::vector<float> samples = reader.Read(heardTogether);
  double sum = 0;
  for (const float sample : samples) sum += sample * sample;
  return samples.empty() ? 0 : float(std::sqrt(sum / double(samples.size())));
}

void AudioSource::OnLateUpdate() {
  const auto& device = TheMixer().Device();
  if (sounding_ && sounding_->Device() != device) sounding_.reset();
  if (!device || !IsPlaying()) return;
  if (!sounding_) sounding_ = std::make_unique<SoundingClip>(device, clip_, Time(), loops_);
  sounding_->Update(volume_ * TheMixer().Gain(group_));
}

void AudioSource::OnDisable() { Stop(); }

void AudioSource::Describe(Description& d) {
  d.Property("clip", &AudioSource::Clip, &AudioSource::SetClip);
  d.Property("volume", &AudioSource::Volume, &AudioSource::SetVolume);
  d.Property("loop", &AudioSource::Loops, &AudioSource::SetLoops);
  d.Property("group", &AudioSource::Group, &AudioSource::SetGroup);
  d.Operation("Play", &AudioSource::Play);
  d.Operation("Stop", &AudioSource::Stop);
}
