// The voice campaign's play screen: a character says their voice, before its background.
#pragma once

#include "data/campaigns/voice_cp_data_table.h"
#include "engine/answer.h"
#include "engine/component.h"

class CanvasGroup;

namespace VoiceCampaign {

Task<> ShowCurtain();  // the scene's; ends when nothing behind it is seen

class VoiceCPPlayController : public Component {
 public:
  // A whole visit. It begins and ends behind the curtain, also when the voice can't be played, and removes the screen.
  Task<> Play(Manager::PhonographId voiceId);
  static void Describe(Description& d);

 private:
  Task<bool> Request(Manager::PhonographId voiceId);
  Task<bool> Stage(Manager::PhonographId voiceId);
  Task<> SetCharacter(Manager::CharaId charaId);
  Task<> DebugChangeVoice(Manager::PhonographId voiceId);
  void SetButtonEnable(bool isNewUnlock);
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
