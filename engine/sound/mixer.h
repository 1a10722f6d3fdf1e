// Mixer: how loud each kind of sound is, and the device that makes them heard. Where there is none, as in tests, all
// sounds take their time unheard.
#pragma once

#include <array>

#include "engine/event.h"
#include "engine/field_value.h"
#include "engine/time.h"

class SoundDevice;
class SoundingClip;

enum class MixGroup { None, BGM, SE, Voice };
std::span<const EnumName<MixGroup>> NamesOf(MixGroup);

class Mixer {
 public:
  static constexpr float silence = -80;
  void SetDecibels(MixGroup group, float decibels) { decibels_[size_t(group)] = decibels; }
  float Decibels(MixGroup group) const { return decibels_[size_t(group)]; }
  float Gain(MixGroup group) const;  // the factor that this makes

  Event<> outputChanged;  // the device is gone, such as headphones; another one takes over, if there is any

  void Use(std::shared_ptr<SoundDevice> device) { device_ = std::move(device); }
  const std::shared_ptr<SoundDevice>& Device() const { return device_; }
  void FadeOut(std::shared_ptr<SoundingClip> sounding);  // quickly: what just ends makes a click
  Nanoseconds Now() const;  // the time of all sounds: it knows no game speed, and stands still in the background

  void Step();  // for the world
  void Pause(bool paused);

 private:
  std::array<float, 4> decibels_{};
  std::shared_ptr<SoundDevice> device_;
  struct Fading {
    std::shared_ptr<SoundingClip> clip;
    Nanoseconds until;
  };
  std::vector<Fading> fading_;
  std::optional<Nanoseconds> pausedAt_;
  Nanoseconds background_ = 0;  // the time that the app has spent in the background
};
