// Z8StoryEndMoviePlayerController: the movie after the last command of some main stories. Its file is fetched for each
// reading, and deleted afterwards.
#pragma once

#include "engine/component.h"

class RawImage;
class VideoPlayer;

namespace story {

class Z8StorySceneController;

class Z8StoryEndMoviePlayerController : public Component {
 public:
  // Null when the story that is being read has no movie.
  static Z8StoryEndMoviePlayerController* InstantiateInit(Object& parent, Z8StorySceneController& controller);

  const std::string& MovieFileName() const { return movieFileName; }
  Task<> PlayWaitCommand();  // until the movie has ended or is skipped
  void EndAction() { isEndFlag = true; }
  void Pause(bool isPause);
  void UnloadResource();

  void OnCreate() override;
  void OnDestroy() override { UnloadResource(); }
  static void Describe(Description& d);

 private:
  void Show();
  void Hide();

  Ref<VideoPlayer> videoPlayer;
  Ref<RawImage> rawImage;
  Ref<Z8StorySceneController> controller;
  std::string movieFileName;
  bool isEndFlag = false;
};

}  // namespace story
