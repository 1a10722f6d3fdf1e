// SpecialVoiceAudioManager: plays the trial of a special voice: its files one after another, for nine seconds at most.
#pragma once

#include "engine/component.h"

class AudioSource;

class SpecialVoiceAudioManager : public Component {
 public:
  static constexpr double VOICE_PLAYBACK_TIMEOUT = 9, DELAY_VOICE_TIME = 1;  // seconds

  Task<> PlayVoice(std::vector<std::string> voiceNames);  // ends with the trial, also when that is stopped
  void StopVoice();
  void OnDestroy() override { StopVoice(); }

 private:
  Task<> FadeOutStopVoice(int number);

  Ref<AudioSource> currentVoiceAudioSource;
  LatestRequest file;
  int trial = 0;  // counts up when one is stopped
  bool hasFileEnded = false;
  double fadeDuration = 1;
};
