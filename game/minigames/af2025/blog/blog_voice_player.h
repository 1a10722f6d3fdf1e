// Plays the voice of a blog post. The number of plays is reported to the server.
#pragma once

#include "engine/asset.h"
#include "engine/component.h"

class AudioClip;
class AudioSource;
class Image;
class Text;
class Z8Button;

namespace AF2025 {

class BlogVoicePlayer : public Component {
 public:
  // stopGiftVoice must stop the voice that thanks for a gift.
  void Initialize(Asset<AudioClip> audioClip, std::function<void()> stopGiftVoice);
  void OnClickPlayButton();
  void OnClickPauseButton();
  void OnClickRestartButton();
  void StopVoice();
  bool IsAudioPlay() const;  // also true while it is paused

  void OnUpdate() override;
  static void Describe(Description& d);

  static std::string GetAudioTime(double seconds);  // "01:05"

 private:
  void PlayFrom(double seconds);
  void OnPlayFinish();
  double Length() const;

  Ref<AudioSource> audioSource;
  Ref<Image> gauge;
  Ref<Text> timeText;
  Ref<Object> playButton, pauseButton;
  Ref<Z8Button> restartButton;
  std::function<void()> stopOthers;
  std::optional<double> pausedAt;
  bool isPlaying = false;
};

}  // namespace AF2025
