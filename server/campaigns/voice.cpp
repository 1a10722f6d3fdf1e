// The voice campaign: phases of tasks that open one after another, and voices that are unlocked by playing them.
#include "server/campaigns/campaigns.h"
#include "server/endpoint.h"
#include "server/items/rewards.h"
#include "server/tasks/tasks.h"

namespace Server {

namespace {

constexpr int campaignId = 2, phaseCount = 3;

// From date1 on only rewards can be collected.
Campaign CampaignOf(const Call& call) {
  Campaign campaign = CampaignFor(call, campaignId, CampaignType::VoiceCampaign);
  campaign.text = "依頼を達成してマスを進み、<br>魔法使いたちの特別なボイスを集めよう！";
  return campaign;
}

DateTime StartOfPhase(const Call& call, int phase) { return CampaignOf(call).start_time.AddDays(phase - 1); }

std::vector<const TaskInfo*> AllTasks(const Call& call) {
  std::vector<const TaskInfo*> tasks;
  for (const auto& [id, task] : call.Master<IraiTable>().AllRows())
    if (task.tab == IraiTab::voiceCP && task.cp_id == campaignId) tasks.push_back(&task);
  return tasks;
}

bool HasReached(const Call& call, int phase) {
  return StartOfPhase(call, phase) <= call.now && std::ranges::none_of(AllTasks(call), [&](const TaskInfo* task) {
           return task->voicecp_phase_id < phase && StateOf(call, *task).status == TaskProgress::Doing;
         });
}

bool IsOffered(const Call& call, const TaskInfo& task) {
  return call.now < CampaignOf(call).date1 && HasReached(call, task.voicecp_phase_id);
}

const CampaignTasks rules(IraiTab::voiceCP,
                          {.isOffered = IsOffered, .end = [](const Call& call) { return CampaignOf(call).end_time; }});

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
  for (int phase = 1; phase <= phaseCount; ++phase)
    call.Reply(fmt::format("phase_start_times/{}", phase), ToJson(StartOfPhase(call, phase)));
}

const Endpoint info("game/voiceCpInfo", By::Player, [](Call& call) {
  Require(CampaignOf(call).IsOpen(call), "the campaign is over", CampaignIsOver);
  ReplyCampaign(call);
});

const Endpoint play("game/voiceCpPlay", By::Player, [](Call& call) {
  const int voice = call.Body<int>("voice_id");
  const auto isItsTask = [&](const TaskInfo* task) { return task->value == voice && IsPlayable(call, *task); };
  Require(std::ranges::any_of(AllTasks(call), isItsTask), "the voice can't be played");
  call.Grant({RewardType::phonograph_voice, voice, 1});
  call.Progress(IraiType::VoiceCampaignPlay, voice);
  ReplyCampaign(call);
});

const Hook home(When::Home, [](Call& call) {
  const Campaign campaign = CampaignOf(call);
  if (!campaign.IsOpen(call)) return;
  call.ReplyAdd("campaigns", ToJson(campaign));
  call.Reply("user/voice_cp_task_present_flag", std::ranges::any_of(AllTasks(call), [&](const TaskInfo* task) {
               return StateOf(call, *task).status == TaskProgress::Complete;
             }));
});

}  // namespace

}  // namespace Server
