// The voice campaign as the server last told it: its tasks, its voices, and when its phases start.
#pragma once

#include "data/tasks/irai_info.h"
#include "util/ids.h"

namespace VoiceCampaign {

using Manager::CharaId;
using Manager::PhonographId;

struct TaskInfo {
  int task_id = 0, no = 0;
  Manager::IraiStatus status{};
  int progress = 0, required_progress = 1;

  std::string UniqueId() const;
};

// Every voice that was ever listed as playable, in the order in which they came.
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
  PhonographId GetPhonographId(CharaId charaId) const;  // their first, unlocked or not; or none
  const Info& GetInfo(PhonographId voiceId) const;

  bool IsVoiceNewUnlock() const { return isVoiceNewUnlock; }  // a known voice has changed its state
  void ResetNewUnlock() { isVoiceNewUnlock = false; }

 private:
  OrderedMap<PhonographId, Info> infoDic;
  bool isVoiceNewUnlock = false;
};

using PhaseStartTimes = std::vector<std::pair<int, DateTime>>;  // by phase, in the reply's order

struct VoiceCampaignInfo {
  void Update(const Json& reply);  // one that is malformed is reported; what was read stays

  // A task's reward waits. It falls by itself when the campaign ends.
  bool voice_cp_task_present_flag() const;
  void SetTaskPresentFlag(bool waits);
  static void CheckTaskPresentFlag(const Json& user);  // without the flag, the store's record is emptied
  static void CheckTaskUpdate(const Json& reply);

  std::vector<TaskInfo> tasks;
  PlayableVoiceInfo PlayableVoice;
  PhaseStartTimes phaseStartTimes;
  int voice_cp_task_present_flag_id = 0;  // of the campaign
};

}  // namespace VoiceCampaign
