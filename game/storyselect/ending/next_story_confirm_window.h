// NextStoryConfirmWindow: asks whether to read the next story of a series, which the store's story_to_read names.
#pragma once

#include "engine/component.h"

class Z8Window;
namespace Manager {
enum class StoryType : int32_t;
}

namespace story {

// The local setting "StoryVoiceData".
enum class VoiceSetting { ask, always, never };
VoiceSetting StoredVoiceSetting();

std::string NextStoryQuestion(Manager::StoryType type, int id);

void CreateReleasedConfirmationWindow();  // tells that a campaign is over, and leads home

// While a campaign may have lent the story, asks the server whether it is still open. When it is not, notifies the
// player.
Task<bool> CheckCampaignStory(Manager::StoryType type, int id, void (*tellEnded)() = CreateReleasedConfirmationWindow);

class StoryQuestion;

class NextStoryConfirmWindow : public Component {
 public:
  void Init(Manager::StoryType type, int id);
  static void Describe(Description& d);

 private:
  void CheckSettingVoiceData(VoiceSetting setting);
  void OnWithVoiceButton() { Start(true); }
  void OnNoVoiceButton() { Start(false); }
  void OnAutoOkButton() { CheckSettingVoiceData(StoredVoiceSetting()); }
  void OnCancelButton();
  void Start(bool isVoice);
  Task<> CheckAndPlayCampaignStory(bool isVoice);

  Ref<Z8Window> z8Window;
  Ref<StoryQuestion> question;

  Manager::StoryType storyType{};
  int story_id = 0;
  Work starting;
};

}  // namespace story
