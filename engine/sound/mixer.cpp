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
  return decibels <= silence ? 0 : std::pow(10.f, decibels / 20);
}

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

void Mixer::Step() {
  if (!device_ || !device_->IsLost()) return;
  Log::Info("the sound device is gone");
  device_ = SoundDevice::Open();
  outputChanged.Raise();
}
