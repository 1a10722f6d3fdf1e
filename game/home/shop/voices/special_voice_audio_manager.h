// SpecialVoiceAudioManager: plays the sample of a special voice before it is bought: its files one after another, for
// at most nine seconds.
#pragma once

#include "engine/component.h"

class AudioSource;

class SpecialVoiceAudioManager : public Component {
 public:
  static constexpr double VOICE_PLAYBACK_TIMEOUT = 9, DELAY_VOICE_TIME = 1;  // seconds; the delay is between two files

  Task<> PlayVoice(std::vector<std::string> voiceNames);  // ends when the sample has finished or has been stopped
  void StopVoice();
  void OnDestroy() override { StopVoice(); }

 private:
  Task<> FadeOutStopVoice(int number);

  Ref<AudioSource> currentVoiceAudioSource;
  LatestRequest file;
  int trial = 0;  // increases whenever a sample is stopped
  bool hasFileEnded = false;
  double fadeDuration = 1;
};
