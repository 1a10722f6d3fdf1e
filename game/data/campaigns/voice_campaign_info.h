// The voice campaign, in which tasks unlock voices of the characters, as the server last reported it: its tasks, its
// voices, and when its phases start.
#pragma once

#include "data/campaigns/voice_phases.h"
#include "data/tasks/irai_info.h"
#include "util/ids.h"

namespace VoiceCampaign {

using Manager::CharaId;
using Manager::PhonographId;

struct TaskInfo {
  int task_id = 0, no = 0;  // the id of a group of tasks, and the task's number in it
  Manager::IraiStatus status{};
  int progress = 0, required_progress = 1;

  std::string UniqueId() const;
};

// All voices that the server has listed as playable so far, in the order in which they were listed.
class PlayableVoiceInfo {
 public:
  struct Info {
    PhonographId voiceId{};
    CharaId charaId{};
    bool isUnlocked = false;
  };

  void UpdateVoiceCpInfo(const Json& reply);
  bool IsPlayableVoice(PhonographId voiceId) const { return infoDic.contains(voiceId); }
  std::optional<PhonographId> GetMinUnlockedVoiceId() const;
  // Returns the character's first voice, unlocked or not; or PhonographId::none.
  PhonographId GetPhonographId(CharaId charaId) const;
  const Info& GetInfo(PhonographId voiceId) const;

  bool IsVoiceNewUnlock() const { return isVoiceNewUnlock; }  // whether a known voice was unlocked since ResetNewUnlock
  void ResetNewUnlock() { isVoiceNewUnlock = false; }

 private:
  OrderedMap<PhonographId, Info> infoDic;
  bool isVoiceNewUnlock = false;
};

struct VoiceCampaignInfo {
  void Update(const Json& reply);  // a malformed reply is reported, and what was read of it is kept

  // Whether a task's reward can be taken. It resets itself when the campaign ends.
  bool voice_cp_task_present_flag() const;
  void SetTaskPresentFlag(bool waits);
  // Reads the flag from a home reply into the store's record. If the flag isn't set there, the record is emptied.
  static void CheckTaskPresentFlag(const Json& user);
  static void CheckTaskUpdate(const Json& reply);  // sets the flag if the reply completes a task of the campaign

  std::vector<TaskInfo> tasks;
  PlayableVoiceInfo PlayableVoice;
  PhaseStartTimes phaseStartTimes;
  int voice_cp_task_present_flag_id = 0;  // id of the campaign in which a reward can be taken
};

}  // namespace VoiceCampaign
