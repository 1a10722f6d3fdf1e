// AudioSource: plays a clip.
//
//   source.SetClip(FindAsset<AudioClip>("rain"));
//   source.Play();
//   TweenTo(source, &AudioSource::Volume, &AudioSource::SetVolume, 0, 0.7);
//
// It falls silent when its object is hidden. The game's speed doesn't matter to it.
#pragma once

#include "engine/component.h"
#include "engine/sound/audio_clip.h"
#include "engine/sound/mixer.h"

class AudioSource : public Component {
 public:
  const Asset<AudioClip>& Clip() const { return clip_; }
  void SetClip(Asset<AudioClip> clip);  // stops the current clip
  float Volume() const { return volume_; }
  void SetVolume(float volume) { volume_ = std::clamp(volume, 0.f, 1.f); }
  bool Loops() const { return loops_; }
  void SetLoops(bool loops);
  MixGroup Group() const { return group_; }
  void SetGroup(MixGroup group) { group_ = group; }

  void Play() { PlayFrom(0); }
  void PlayFrom(double seconds);  // does nothing while the object is hidden
  void Stop();
  bool IsPlaying() const;
  double Time() const;  // the current position in the clip, in seconds
  // How loud the clip is at the current position, whatever the volumes are: 0 to 1, to move lips.
  float Loudness() const;

  void OnLateUpdate() override;  // sends the next samples to the device
  void OnDisable() override;
  static void Describe(Description& d);

 private:
  double Elapsed() const;  // seconds since the clip's start was, or would have been, heard

  Asset<AudioClip> clip_;
  float volume_ = 1;
  bool loops_ = false;
  MixGroup group_ = MixGroup::None;
  std::optional<Nanoseconds> begun_;
  std::shared_ptr<class SoundingClip> sounding_;
  mutable std::optional<ClipReader> ear_;  // reads the clip for Loudness
};
