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
  static constexpr float silence = -80;  // in decibels
  void SetDecibels(MixGroup group, float decibels) { decibels_[size_t(group)] = decibels; }
  float Decibels(MixGroup group) const { return decibels_[size_t(group)]; }
  float Gain(MixGroup group) const;  // the group's volume as a factor for samples

  Event<> outputChanged;  // raised when the device is gone, such as headphones; another one takes over, if there is any

  void Use(std::shared_ptr<SoundDevice> device) { device_ = std::move(device); }
  const std::shared_ptr<SoundDevice>& Device() const { return device_; }
  void FadeOut(std::shared_ptr<SoundingClip> sounding);  // fades a sound out quickly; cut off, it would click
  Nanoseconds Now() const;  // the clock of all sounds: it ignores the game's speed, and stands still in the background

  void Step();  // called by the world in each frame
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
