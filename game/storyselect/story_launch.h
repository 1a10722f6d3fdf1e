// The steps from selecting a story to loading its scene. Changed favourite marks are always sent to the server first.
#pragma once

#include "data/home/home_screen_display_info.h"
#include "data/stories/story_to_read_info.h"
#include "popup/windows/popup_window.h"

namespace Home {

struct StoryLaunch {
  Manager::StoryType type{};
  int id = 0;
  std::string scriptName;
  Manager::HomeScreenDisplayInfo::StoryScreenName screenName{};  // the screen that Home opens after the story
  std::string sceneName;                                         // the scene to return to, if it isn't Home
};

void AfterSendingFavorites(Callback<> then);  // doesn't call `then` if the request fails
void GoToStory(const StoryLaunch& story, bool isVoice);

// Asks whether to read the story with voices, unless the options already say so, and starts it.
//
//   Instantiate<VoiceConfirmWindow>(&parent).Init(type, id, story::KindOf(type).ScriptName(id), false);
class VoiceConfirmWindow : public PopupWindow {
 public:
  // isFavorite: Home opens the favourites after the story. If `callback` is set, it is called with the choice (true:
  // with voices) instead of starting the story.
  void Init(Manager::StoryType story_type, int story_num, std::string script_name, bool isFavorite,
            Callback<bool> callback = {});
  void Init(StoryLaunch story, Callback<bool> callback = {});

  static void Describe(Description& d);

 private:
  void MoveToStory(bool is_voice);
  Task<> CheckAndStart(bool is_voice);
  void OnCancelButton();

  StoryLaunch story;
  Callback<bool> callback;
  bool isAsking = false;
  Work starting;
};

}  // namespace Home
