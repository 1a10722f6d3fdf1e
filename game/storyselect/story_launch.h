// The way from a chosen story to its scene. Every way out of a list sends the pending favourites first.
#pragma once

#include "data/home/home_screen_display_info.h"
#include "data/stories/story_to_read_info.h"
#include "popup/windows/popup_window.h"

namespace Home {

struct StoryLaunch {
  Manager::StoryType type{};
  int id = 0;
  std::string scriptName;
  Manager::HomeScreenDisplayInfo::StoryScreenName screenName{};  // that Home reopens afterwards
  std::string sceneName;                                         // where the story returns to, if not there
};

void AfterSendingFavorites(Callback<> then);  // not after a failed request
void GoToStory(const StoryLaunch& story, bool isVoice);

// Asks whether to read with voices, unless the options have settled that, and starts the story.
//
//   Instantiate<VoiceConfirmWindow>(&parent).Init(type, id, story::KindOf(type).ScriptName(id), false);
class VoiceConfirmWindow : public PopupWindow {
 public:
  // A callback starts the story instead; it gets the choice.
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
