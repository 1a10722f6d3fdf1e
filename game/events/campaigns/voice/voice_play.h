// The voice campaign's play screen, on which a character says the unlocked voice.
#pragma once

#include "data/campaigns/voice_cp_data_table.h"
#include "engine/answer.h"
#include "engine/component.h"

class CanvasGroup;

namespace VoiceCampaign {

Task<> ShowCurtain();  // closes the scene's curtain; ends when it covers everything

class VoiceCPPlayController : public Component {
 public:
  // Runs the whole screen, from behind the closed curtain until the curtain has closed again, and then removes it. This
  // also holds if the voice can't be played.
  Task<> Play(Manager::PhonographId voiceId);
  static void Describe(Description& d);

 private:
  Task<bool> Request(Manager::PhonographId voiceId);  // reports the voice to the server; returns false if that fails
  Task<bool> Stage(Manager::PhonographId voiceId);    // shows its character; returns false if that fails
  Task<> SetCharacter(Manager::CharaId charaId);
  Task<> DebugChangeVoice(Manager::PhonographId voiceId);
  void SetButtonEnable(bool isNewUnlock);  // isNewUnlock: the player must first look at a newly unlocked voice
  void SetExpanded(bool expands);

  void Close() { closing.Give(); }
  void OnCharaTapButton();
  void OnCharacterSelectButton();
  void OnUnlockTapButton();

  Ref<class VoiceCPModelController> voiceCPModelController;
  Ref<CanvasGroup> fadeUiCanvasGroup, SliderCanvasGroup, buttons;
  Ref<Object> unlockTapButton, debugParent;
  Manager::VoiceCpDataTable::Info voiceInfo;
  bool isExpanded = false;
  Signal closing;
};

}  // namespace VoiceCampaign
