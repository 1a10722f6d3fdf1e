// MovieSceneController: the opening film, played at every start and once in the tutorial. It is skipped if the device
// doesn't have the file yet.
#pragma once

#include "engine/component.h"

class AudioSource;
class RawImage;
class VideoPlayer;

class MovieSceneController : public Component {
 public:
  static constexpr std::string_view film = "lumivane_op_movie.mp4";

  void TapScreen();  // skips the film, but not in the tutorial
  void GoToTitle();  // or, in the tutorial, to its next step

  void OnStart() override;
  static void Describe(Description& d);

 private:
  Task<> Play();

  Ref<VideoPlayer> vp;
  Ref<RawImage> output_image;
  Ref<AudioSource> videoAudio;
  bool tutorial_started_now = false;  // the film is shown as a part of the tutorial
};
