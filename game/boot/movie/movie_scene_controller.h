// MovieSceneController: the opening film, which comes at every start and once in the tutorial. A device without the
// file goes on at once.
#pragma once

#include "engine/component.h"

class AudioSource;
class RawImage;
class VideoPlayer;

class MovieSceneController : public Component {
 public:
  static constexpr std::string_view film = "lumivane_op_movie.mp4";

  void TapScreen();  // skips the film, but not in the tutorial
  void GoToTitle();  // or on with the tutorial

  void OnStart() override;
  static void Describe(Description& d);

 private:
  Task<> Play();

  Ref<VideoPlayer> vp;
  Ref<RawImage> output_image;
  Ref<AudioSource> videoAudio;
  bool tutorial_started_now = false;
};
