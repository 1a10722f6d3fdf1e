/*
 * Turns decibels into gains, runs the clock that times the sounds, and looks after the device and
 * the sounds that fade out. Step drops faded sounds, then replaces a lost device.
 */
#include "engine/sound/mixer.h"

#include <cmath>

#include "core/log.h"
#include "engine/sound/sound_device.h"
#include "engine/world.h"

std::span<const EnumName<MixGroup>> NamesOf(MixGroup) {
  using enum MixGroup;
  static constexpr EnumName<MixGroup> names[] = {{"none", None}, {"BGM", BGM}, {"SE", SE}, {"Voice", Voice}};
  return names;
}

float Mixer::Gain(MixGroup group) const {
  const float decibels = Decibels(group);
  // A factor of 10 for every 20 decibels: -20 gives 0.1.
  return decibels <= silence ? 0 : std::pow(10.f, decibels / 20);
}

// Paused at 10 s and resumed at 25 s, the clock goes on from 10, since background_ has grown by
// 15.
Nanoseconds Mixer::Now() const { return pausedAt_.value_or(World::Current().clock.real) - background_; }

void Mixer::Pause(bool paused) {
  if (paused == pausedAt_.has_value()) return;
  const Nanoseconds now = World::Current().clock.real;
  if (paused)
    pausedAt_ = now;
  else
    background_ += now - *std::exchange(pausedAt_, std::nullopt);
  if (device_) device_->Pause(paused);
}

void Mixer::FadeOut(std::shared_ptr<SoundingClip> sounding) {
  constexpr double longEnough = 0.1;  // the device glides to the new volume
  sounding->Update(0);
  fading_.push_back({std::move(sounding), Now() + ToNanoseconds(longEnough)});
}

void Mixer::Step() {
  std::erase_if(fading_, [now = Now()](const Fading& one) { return one.until <= now; });
  if (!device_ || !device_->IsLost()) return;
  std::shared_ptr<SoundDevice> another = device_->SeekAnother();
  if (!another) return;
  Log::Info("the sound device was gone: another one plays on");
  device_ = std::move(another);
  // Raised after the switch, so that handlers find the new device.
  outputChanged.Raise();
}
