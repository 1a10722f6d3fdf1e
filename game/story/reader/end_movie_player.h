// Z8StoryEndMoviePlayerController: plays the film at the end of some main stories. The film is downloaded whenever the
// story is read, and deleted afterwards.
#pragma once

#include "engine/component.h"

class RawImage;
class VideoPlayer;

namespace story {

class Z8StorySceneController;

class Z8StoryEndMoviePlayerController : public Component {
 public:
  // Returns null if the current story has no film.
  static Z8StoryEndMoviePlayerController* InstantiateInit(Object& parent, Z8StorySceneController& controller);

  const std::string& MovieFileName() const { return movieFileName; }
  Task<> PlayWaitCommand();               // ends when the film has ended or the player has skipped it
  void EndAction() { isEndFlag = true; }  // lets PlayWaitCommand end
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
