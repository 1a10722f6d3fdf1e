// Sympathy and tasks.
#include "data/caulis/beast_tables.h"
#include "server/caulis/caulis.h"
#include "server/endpoint.h"
#include "server/items/rewards.h"
#include "server/player/params.h"
#include "server/stories/stories.h"

namespace Server {

// ---- sympathy

void AddSympathy(Call& call, int exp) { call.State<Caulis>().sympathy += std::min(exp, RoomForSympathy(call)); }

// What is missing to the last level. AddSympathy adds no more than this: with room for 20, a gain
// of 50 adds 20.
int RoomForSympathy(const Call& call) {
  return call.Master<CaulisSympathyTable>().ExpToLastLevel(call.State<Caulis>().sympathy);
}

// Repeated results call this with 0 to send the present level and exp again. caulis refers to the
// live state, so the level is reckoned from the total after AddSympathy. The loop goes over the
// talks of the reached stage and of those below it each time, not just over new ones.
void GainSympathy(Call& call, int exp) {
  const Caulis& caulis = RenewCaulis(call);
  AddSympathy(call, exp);
  const auto& levels = call.Master<CaulisSympathyTable>();
  const int level = levels.GetLevelToExp(caulis.sympathy);
  for (const auto& talk : call.Master<CaulisMiniTalkTable>().GetInfoList(CaulisStories(call)))
    if (talk.sympathy_stage <= levels.GetSympathyStage(level)) UnlockStory(call, StoryType::MiniConversation, talk.Id);
  call.Reply("caulis_common", Json::Object({{"sympathy_level", level}, {"sympathy_exp", caulis.sympathy}}));
  ReachCaulis(call, CaulisTask::sympathyLevel, level);
}

// ---- tasks

namespace {

using Task = CaulisTaskTable::Info;

constexpr int dailyTab = 1;

auto& TasksIn(auto& caulis, int tab) { return tab == dailyTab ? caulis.dailyTasks : caulis.tasks; }

CaulisProgress& StateOf(Call& call, const Task& task) {
  return TasksIn(call.State<Caulis>(), task.tab)[task.ID][task.no];
}

Json ReplyOf(const Call& call, const Task& task) {
  // RaiseTo pays a task in the moment it is reached, so the status goes straight from Doing to
  // Received.
  enum Status { Doing, Achieved, Received };
  const CaulisProgress& state = ValueAt(ValueAt(TasksIn(call.State<Caulis>(), task.tab), task.ID), task.no);
  Json reply = Json::Object({{"task_id", task.ID},
                             {"no", task.no},
                             {"status", state.isPaid ? Received : Doing},
                             {"progress", state.progress},
                             {"required_progress", task.num},
                             {"tab", task.tab},
                             {"reward_group_id", task.reward_group_id}});
  if (task.tab == dailyTab) reply.Set("achieved_end_time", ToJson(DayOf(call.now).AddDays(1)));
  return reply;
}

void Pay(Call& call, const Task& task) {
  // Set first, because the ProgressCaulis at the end leads back into RaiseTo, which leaves paid
  // tasks alone, and because ReplyOf has to show Received. Tasks of the type allDaily are kept out
  // of that last step, or they would count themselves.
  StateOf(call, task).isPaid = true;
  const Json sent = SendPresents(call, task.reward_group_id, fmt::format("「{}」の達成報酬です", task.title));
  for (const Json& present : sent.Items()) call.ReplyAdd("box_presents", present);
  call.Tell("!taskCaulisReceived", Json::ItemList{ReplyOf(call, task)});
  if (task.caulis_scenario_id > 0 && UnlockStory(call, StoryType::Caulis, task.caulis_scenario_id))
    call.Tell("!taskCaulisReceived",
              Json::ItemList{ReplyOf(call, task).Set("caulis_scenario_id", task.caulis_scenario_id)});
  if (task.tab == dailyTab && CaulisTask(task.type) != CaulisTask::allDaily) ProgressCaulis(call, CaulisTask::allDaily);
}

void RaiseTo(Call& call, const Task& task, int progress) {
  CaulisProgress& state = StateOf(call, task);
  // A value no higher than the saved one is passed over, unless it meets task.num.
  // PayReachedCaulisTasks needs that exception: with 7 saved and a num of 5, RaiseTo(7) gets
  // through, stores 5 and pays. With 3 saved, RaiseTo(3) returns.
  if (state.isPaid || (progress <= state.progress && progress < task.num)) return;
  state.progress = std::min(progress, task.num);
  state.progress == task.num ? Pay(call, task) : call.ReplyAdd("!taskCaulis", ReplyOf(call, task));
}

// Training runs count for the event's tasks, too, whichever endpoint ends them.
struct TrainingsSeen {
  static constexpr auto savedAs = "caulis_trainings";
  int count = 0;
  MemberList<&TrainingsSeen::count> members;
};

const Hook trainings(When::AfterCall, [](Call& call) {
  const int finished = call.State<Params>().finishedRuns;
  // The count is taken over before the event is looked at, so runs finished while no event is on
  // aren't credited to a later one. With 4 seen and 5 finished, the tasks get 1.
  const int before = std::exchange(call.State<TrainingsSeen>().count, finished);
  if (finished > before && RunningCaulis(call) != EventId::none)
    ProgressCaulis(call, CaulisTask::trainings, finished - before);
});

}  // namespace

void ProgressCaulis(Call& call, CaulisTask type, int amount) {
  for (const Task& task : call.Master<CaulisTaskTable>().GetInfosByEventId(RenewCaulis(call).event))
    if (CaulisTask(task.type) == type) RaiseTo(call, task, StateOf(call, task).progress + amount);
}

// Takes level as the new progress itself, whereas ProgressCaulis adds to the saved one. Reaching
// the same level twice therefore changes nothing.
void ReachCaulis(Call& call, CaulisTask type, int level) {
  for (const Task& task : call.Master<CaulisTaskTable>().GetInfosByEventId(RenewCaulis(call).event))
    if (CaulisTask(task.type) == type) RaiseTo(call, task, level);
}

void PayReachedCaulisTasks(Call& call) {
  for (const Task& task : call.Master<CaulisTaskTable>().GetInfosByEventId(RenewCaulis(call).event))
    RaiseTo(call, task, StateOf(call, task).progress);
}

Json CaulisTasksReply(const Call& call) {
  Json tasks = Json::ItemList();
  for (const Task& task : call.Master<CaulisTaskTable>().GetInfosByEventId(RunningCaulis(call)))
    tasks.Add(ReplyOf(call, task));
  return tasks;
}

}  // namespace Server
