// The voice campaign: phases of tasks that open one after another, and voices that are unlocked by playing them.
#include "data/campaigns/voice_phases.h"
#include "server/campaigns/campaigns.h"
#include "server/endpoint.h"
#include "server/items/rewards.h"
#include "server/tasks/tasks.h"

namespace Server {

namespace {

constexpr int campaignId = 2;

// From date1 on only rewards can be collected.
Campaign CampaignOf(const Call& call) {
  Campaign campaign = CampaignFor(call, campaignId, CampaignType::VoiceCampaign);
  campaign.text = "依頼を達成してマスを進み、<br>魔法使いたちの特別なボイスを集めよう！";
  return campaign;
}

// The pointers lead into the master table and follow its order. Tasks of other tabs or of another
// cp_id are left out.
std::vector<const TaskInfo*> AllTasks(const Call& call) {
  std::vector<const TaskInfo*> tasks;
  for (const auto& [id, task] : call.Master<IraiTable>().AllRows())
    if (task.tab == IraiTab::voiceCP && task.cp_id == campaignId) tasks.push_back(&task);
  return tasks;
}

// One starts each day.
VoiceCampaign::PhaseStartTimes StartsOfPhases(const Call& call) {
  // The highest phase id among the tasks gives the number of phases. Without tasks it stays 0, and
  // the list of starts is empty.
  int last = 0;
  for (const TaskInfo* task : AllTasks(call)) last = std::max(last, task->voicecp_phase_id);
  const DateTime first = CampaignOf(call).start_time;
  VoiceCampaign::PhaseStartTimes starts;
  // Phase 1 starts with the campaign itself and phase 3 two days after it.
  for (int phase = 1; phase <= last; ++phase) starts.emplace_back(phase, first.AddDays(phase - 1));
  return starts;
}

// Looks at the progress of all tasks, not just the given one, since LastOpenPhase takes both the
// start times and what was played so far.
bool IsOffered(const Call& call, const TaskInfo& task) {
  if (call.now >= CampaignOf(call).date1) return false;
  std::vector<VoiceCampaign::PhaseTask> progress;
  for (const TaskInfo* one : AllTasks(call)) {
    const TaskProgress state = StateOf(call, *one);
    // Complete and Received both count as done. A done task also counts as begun, even if its
    // progress reads 0.
    const bool isDone = state.status != TaskProgress::Doing;
    progress.push_back({one->voicecp_phase_id, isDone || state.progress > 0, isDone});
  }
  return task.voicecp_phase_id <= VoiceCampaign::LastOpenPhase(StartsOfPhases(call), progress, call.now);
}

// The offer ends at date1 but the rules end at end_time, which leaves 14 days in which finished
// tasks can still be collected.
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
    // Tasks that can't be played now are still listed in "tasks", only without their voice. From
    // date1 on no task is offered, so neither list of voices gets an entry.
    if (!IsPlayable(call, *task)) continue;
    call.ReplyAdd("playable_voice_ids", task->value);
    if (StateOf(call, *task).status != TaskProgress::Doing) call.ReplyAdd("unlocked_voice_ids", task->value);
  }
  for (const auto& [phase, start] : StartsOfPhases(call))
    call.Reply(fmt::format("phase_start_times/{}", phase), ToJson(start));
}

const Endpoint info("game/voiceCpInfo", By::Player, [](Call& call) {
  Require(CampaignOf(call).IsOpen(call), "the campaign is over", CampaignIsOver);
  ReplyCampaign(call);
});

const Endpoint play("game/voiceCpPlay", By::Player, [](Call& call) {
  const int voice = call.Body<int>("voice_id");
  // The voice must belong to a play task in an open phase, so a client can't get a later voice by
  // naming its id.
  const auto isItsTask = [&](const TaskInfo* task) { return task->value == voice && IsPlayable(call, *task); };
  Require(std::ranges::any_of(AllTasks(call), isItsTask), "the voice can't be played");
  call.Grant({RewardType::phonograph_voice, voice, 1});
  // Progress has to be counted before the campaign is replied, or the voice just played would
  // still look locked.
  call.Progress(IraiType::VoiceCampaignPlay, voice);
  ReplyCampaign(call);
});

const Hook home(When::Home, [](Call& call) {
  const Campaign campaign = CampaignOf(call);
  if (!campaign.IsOpen(call)) return;
  call.ReplyAdd("campaigns", ToJson(campaign));
  // True while a finished task waits to be collected; a Received one no longer counts.
  call.Reply("user/voice_cp_task_present_flag", std::ranges::any_of(AllTasks(call), [&](const TaskInfo* task) {
               return StateOf(call, *task).status == TaskProgress::Complete;
             }));
});

}  // namespace

}  // namespace Server
