// StoryPlayLauncher: plays a story over another scene, whose template holds this and a story player.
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
  void Close();             // ends the story and restores the host's sound; its last picture stays
  void CloseStoryPrefab();  // takes that away
  bool IsPlaying() const { return isPlaying; }

  Callback<> onReadyToShow, onClosed;
  Callback<std::string, int> onSelected;  // a choice's name, and its value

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
