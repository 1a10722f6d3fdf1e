// NextStoryConfirmWindow: asks whether to read the next story of a series, which is story_to_read in the store.
#pragma once

#include "engine/component.h"

class Z8Window;
namespace Manager {
enum class StoryType : int32_t;
}

namespace story {

// The stored setting "StoryVoiceData": whether to read stories with voices.
enum class VoiceSetting { ask, always, never };
VoiceSetting StoredVoiceSetting();

std::string NextStoryQuestion(Manager::StoryType type, int id);

void CreateReleasedConfirmationWindow();  // tells the player that a campaign has ended, and leads Home

// If a campaign may have made the story readable, asks the server whether it still does. If it doesn't, calls tellEnded
// and returns false.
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
