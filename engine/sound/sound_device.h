// SoundDevice: makes sounds heard.
#pragma once

#include <chrono>

#include "engine/sound/audio_clip.h"

class SoundDevice {
 public:
  static std::shared_ptr<SoundDevice> Open();      // returns null if there is no device
  static std::shared_ptr<SoundDevice> InMemory();  // a device without output, whose sound Render returns
  ~SoundDevice();

  void Use() const;  // makes its OpenAL context the current one
  bool IsLost() const;
  // Looks for a replacement of a lost device; call it in every frame until it returns one.
  std::shared_ptr<SoundDevice> SeekAnother();
  void Pause(bool paused);
  std::vector<float> Render(double seconds);  // at 44.1 kHz, left and right in turns

 private:
  SoundDevice(void* handle, std::vector<int> attributes);
  void *device_, *context_;
  std::chrono::steady_clock::time_point nextSearch_;
};

// A clip that the device plays. from: the second of the clip at which it begins.
class SoundingClip {
 public:
  SoundingClip(std::shared_ptr<SoundDevice> device, Asset<AudioClip> clip, double from, bool loops);
  ~SoundingClip();

  void Update(float gain);  // call it once a frame; the queued sound lasts for some seconds
  const std::shared_ptr<SoundDevice>& Device() const { return device_; }

 private:
  void TakeBackPlayed();
  bool AddPiece();

  std::shared_ptr<SoundDevice> device_;
  ClipReader reader_;
  bool loops_;
  uint32_t source_ = 0;            // these are OpenAL's names
  std::vector<uint32_t> buffers_;  // the queued buffers, the oldest first
};
