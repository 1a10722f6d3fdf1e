/*
 * Keeps the voice campaign's record in step with server replies. Update reads tasks, voices and
 * phases into it, while the two static checks work on the store's record and decide whether a
 * reward is waiting. That flag is kept as a campaign id, so it lapses once another campaign or
 * none is open. CheckTaskPresentFlag may replace the whole record, and what Update had read before
 * goes with it.
 */
#include "data/campaigns/voice_campaign_info.h"

#include "core/text.h"
#include "data/campaigns/campaign_info.h"
#include "data/campaigns/voice_cp_data_table.h"
#include "data/data_manager.h"
#include "data/master/get_struct.h"
#include "data/reply.h"
#include "data/tasks/irai_table.h"
#include "resources/debug_error_util.h"

using namespace Manager;

namespace VoiceCampaign {

static int OpenCampaignId() { return Store().campaign_info->GetCampaign(CampaignType::VoiceCampaign).second.id; }

// Task 12 with number 3 gives "12#3", the form in which irai_table is asked for a task.
std::string TaskInfo::UniqueId() const { return fmt::format("{}#{}", task_id, no); }

// ---- voices

void PlayableVoiceInfo::UpdateVoiceCpInfo(const Json& reply) {
  const auto ids = [&](std::string_view key) {
    return reply.Has(key) ? Reply::ToList<PhonographId>(reply[key]) : std::vector<PhonographId>();
  };
  const std::vector<PhonographId> unlocked = ids("unlocked_voice_ids");
  for (const PhonographId id : ids("playable_voice_ids")) {
    const bool isUnlocked = std::ranges::count(unlocked, id) > 0;
    // The old entry has to be compared before the next line overwrites it. A voice listed for the
    // first time raises nothing, even if it is already unlocked.
    if (const Info* known = infoDic.Find(id)) isVoiceNewUnlock |= known->isUnlocked != isUnlocked;
    infoDic[id] = {id, VoiceCpDataTable::GetCharaId(id), isUnlocked};
  }
}

std::optional<PhonographId> PlayableVoiceInfo::GetMinUnlockedVoiceId() const {
  std::optional<PhonographId> least;
  for (const auto& [id, voice] : infoDic)
    if (voice.isUnlocked) least = std::min(id, least.value_or(id));
  return least;
}

PhonographId PlayableVoiceInfo::GetPhonographId(CharaId charaId) const {
  for (const auto& [id, voice] : infoDic)
    if (voice.charaId == charaId) return id;
  return PhonographId::none;
}

const PlayableVoiceInfo::Info& PlayableVoiceInfo::GetInfo(PhonographId voiceId) const {
  return DebugErrorUtil::GetStruct(infoDic, voiceId);
}

// ---- the record

void VoiceCampaignInfo::Update(const Json& reply) try {
  // A reply without tasks leaves the earlier ones in place, whereas the phase times are dropped on
  // each update.
  if (reply.Has("tasks")) tasks.clear();
  for (const Json& task : Reply::ItemsOf(reply, "tasks"))
    tasks.push_back({task.Int("task_id"), task.Int("no"), IraiStatus(task.Int("status")), task.Int("progress"),
                     task.Int("required_progress", 1)});
  PlayableVoice.UpdateVoiceCpInfo(reply);
  phaseStartTimes.clear();
  if (!reply.Has("phase_start_times")) return;
  const Json& times = reply["phase_start_times"];
  // A phase key that is no number makes value() throw; the handler below reports it, and the
  // phases added before it stay.
  for (const auto& [phase, start] : times.Members())
    phaseStartTimes.emplace_back(Strings::ToInt(phase).value(), Reply::DateOf(times, phase, DateTime::Max));
} catch (const std::exception& fault) {
  DebugErrorUtil::OpenErrorWindow(DebugErrorUtil::ErrorNumber::APIError, fault.what());
}

bool VoiceCampaignInfo::voice_cp_task_present_flag() const {
  // The test against 0 is needed because 0 also stands for no open campaign, and the two would
  // match.
  return voice_cp_task_present_flag_id != 0 && voice_cp_task_present_flag_id == OpenCampaignId();
}

void VoiceCampaignInfo::SetTaskPresentFlag(bool waits) { voice_cp_task_present_flag_id = waits ? OpenCampaignId() : 0; }

void VoiceCampaignInfo::CheckTaskPresentFlag(const Json& user) {
  if (user.Bool("voice_cp_task_present_flag", false)) return Store().voice_campaign_info->SetTaskPresentFlag(true);
  Store().voice_campaign_info = VoiceCampaignInfo();
}

void VoiceCampaignInfo::CheckTaskUpdate(const Json& reply) {
  const int campaignId = OpenCampaignId();
  if (campaignId == 0) return;
  for (const Json& task : Reply::ItemsOf(reply, "!task")) {
    if (IraiStatus(task.Int("status", 0)) != IraiStatus::complete) continue;
    // The reply doesn't name the campaign, so a temporary TaskInfo builds the key under which the
    // table knows it.
    if (Store().irai_table->GetInfo(TaskInfo{task.Int("task_id"), task.Int("no")}.UniqueId()).cp_id == campaignId)
      Store().voice_campaign_info->SetTaskPresentFlag(true);
  }
}

}  // namespace VoiceCampaign
