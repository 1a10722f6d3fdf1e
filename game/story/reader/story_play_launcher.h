// StoryPlayLauncher: plays a story on top of another scene. That scene's template must contain this component and a
// story player.
#pragma once

#include "engine/callback.h"
#include "engine/component.h"
#include "story/reader/story_play_data.h"

class BackKeyBinding;

namespace story {

class Z8StorySceneController;

class StoryPlayLauncher : public Component {
 public:
  void Play(const StoryPlayData& playData);
  void PlayStoryRallyStory(std::string scriptName, bool isVoice, bool skipWithoutConfirm, bool stopSkipAtSelection);
  void Close();             // ends the story and restores the scene's music; the story's last picture remains visible
  void CloseStoryPrefab();  // removes that picture
  bool IsPlaying() const { return isPlaying; }

  Callback<> onReadyToShow, onClosed;     // run when everything is loaded, and when Close has ended the story
  Callback<std::string, int> onSelected;  // receives the name of a choice and the answer, from 0

  void OnCreate() override;
  void OnStart() override;
  static void Describe(Description& d);

 private:
  void PrepareBackdrop();

  Ref<Z8StorySceneController> storyInstance;
  Ref<BackKeyBinding> backKey;
  int sortingOrderBase = 100;

  bool isPlaying = false;
  std::string previousBgmName;
  Ref<Object> backdrop;
};

}  // namespace story
