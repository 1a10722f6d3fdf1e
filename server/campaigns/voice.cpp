// The voice campaign: phases of tasks that open one after another, and voices that are unlocked by playing them.
#include "server/campaigns/campaigns.h"
#include "server/endpoint.h"
#include "server/items/rewards.h"
#include "server/tasks/tasks.h"

namespace Server {

namespace {

const Campaign campaign{.id = 2,
                        .campaign_type = CampaignType::VoiceCampaign,
                        .start_time = {2026, 12, 1, 15},
                        .end_time = {2028, 1, 31, 23, 59, 59},
                        .date1 = {2027, 12, 31, 23, 59, 59},  // from then on only rewards can be collected
                        .text = "依頼を達成してマスを進み、<br>魔法使いたちの特別なボイスを集めよう！"};

const std::map<int, DateTime> phaseStarts{{1, campaign.start_time}, {2, {2026, 12, 8, 15}}, {3, {2026, 12, 15, 15}}};

std::vector<const TaskInfo*> AllTasks(const Call& call) {
  std::vector<const TaskInfo*> tasks;
  for (const auto& [id, task] : call.Master<IraiTable>().AllRows())
    if (task.tab == IraiTab::voiceCP && task.cp_id == campaign.id) tasks.push_back(&task);
  return tasks;
}

bool HasReached(const Call& call, int phase) {
  return phaseStarts.contains(phase) && phaseStarts.at(phase) <= call.now &&
         std::ranges::none_of(AllTasks(call), [&](const TaskInfo* task) {
           return task->voicecp_phase_id < phase && StateOf(call, *task).status == TaskProgress::Doing;
         });
}

bool IsOffered(const Call& call, const TaskInfo& task) {
  return call.now < campaign.date1 && HasReached(call, task.voicecp_phase_id);
}

const CampaignTasks rules(IraiTab::voiceCP, {.isOffered = IsOffered});

bool IsPlayable(const Call& call, const TaskInfo& task) {
  return task.type == IraiType::VoiceCampaignPlay && IsOffered(call, task);
}

// Clients announce a voice when one that they know as locked is unlocked.
void ReplyCampaign(Call& call) {
  for (const TaskInfo* task : AllTasks(call)) {
    Json entry = TaskReply(call, *task);
    entry.Set("required_progress", task->complete_count);
    call.ReplyAdd("tasks", entry);
    if (!IsPlayable(call, *task)) continue;
    call.ReplyAdd("playable_voice_ids", task->value);
    if (StateOf(call, *task).status != TaskProgress::Doing) call.ReplyAdd("unlocked_voice_ids", task->value);
  }
  for (const auto& [phase, start] : phaseStarts) call.Reply(fmt::format("phase_start_times/{}", phase), ToJson(start));
}

const Endpoint info("game/voiceCpInfo", By::Player, [](Call& call) {
  Require(campaign.IsOpen(call), "the campaign is over");
  ReplyCampaign(call);
});

const Endpoint play("game/voiceCpPlay", By::Player, [](Call& call) {
  const int voice = call.Body<int>("voice_id");
  const auto isItsTask = [&](const TaskInfo* task) { return task->value == voice && IsPlayable(call, *task); };
  Require(std::ranges::any_of(AllTasks(call), isItsTask), "the voice can't be played");
  call.State<Collections>().phonographVoices.try_emplace(voice, false);
  call.Progress(IraiType::VoiceCampaignPlay, voice);
  ReplyCampaign(call);
});

const Hook home(When::Home, [](Call& call) {
  if (!campaign.IsOpen(call)) return;
  call.ReplyAdd("campaigns", ToJson(campaign));
  call.Reply("user/voice_cp_task_present_flag", std::ranges::any_of(AllTasks(call), [&](const TaskInfo* task) {
               return StateOf(call, *task).status == TaskProgress::Complete;
             }));
});

}  // namespace

}  // namespace Server
