// Taking the rewards of tasks, and their history.
#include "server/boot/profile.h"
#include "server/endpoint.h"
#include "server/items/rewards.h"
#include "server/tasks/tasks.h"

namespace Server {

namespace {

constexpr size_t entriesKept = 300;

struct TaskHistory {
  static constexpr auto savedAs = "task_history";
  struct Entry {
    IraiTab tab{};
    std::string title;
    RewardInfo received_item;
    DateTime received_date;
    MemberList<&Entry::tab, &Entry::title, &Entry::received_item, &Entry::received_date> members;
  };
  std::vector<Entry> entries;  // the newest first
  MemberList<&TaskHistory::entries> members;
};

void Collect(Call& call, const TaskInfo& task) {
  RenewState(call, task).status = TaskProgress::Received;
  call.ReplyAdd("opened_task_ids", TaskId(task));
  call.ReplyAdd("opened_task_nos", TaskNo(task));
  call.Grant(task.reward_group_id());
  std::vector<TaskHistory::Entry>& history = call.State<TaskHistory>().entries;
  for (const RewardInfo& reward : RewardsOf(call, task.reward_group_id())) {
    history.insert(history.begin(), {task.tab, task.title, reward, call.now});
    call.ReplyAdd("task_present_received_history", ToJson(history.front()));
  }
  history.resize(std::min(history.size(), entriesKept));
  CampaignTasks::Of(task).collected(call, task);
}

const TaskInfo& NamedTask(const Call& call) {
  const std::string id = fmt::format("{}#{}", call.Body<int>("task_id"), call.Body<int>("no"));
  const TaskInfo* task = call.Master<IraiTable>().AllRows().Find(id);
  Require(task != nullptr, "no such task");
  Require(call.now <= EndOf(call, *task), "the task has ended", TaskIsOver);
  Require(StateOf(call, *task).status == TaskProgress::Complete, "no reward of the task waits", TaskIsOver);
  return *task;
}

// What the task window offers.
std::vector<const TaskInfo*> Collectable(const Call& call) {
  std::vector<const TaskInfo*> tasks = OpenTasks(call);
  const bool onlyBeginners = HasOnlyBeginnersTasks(call);
  std::erase_if(tasks, [&](const TaskInfo* task) {
    return StateOf(call, *task).status != TaskProgress::Complete || task->tab == IraiTab::welcomeCP ||
           (onlyBeginners && task->tab != IraiTab::beginner);
  });
  return tasks;
}

const Endpoint collect("game/taskPresentReceive", By::Player, [](Call& call) {
  const auto tasks = call.body.Has("task_id") ? std::vector{&NamedTask(call)} : Collectable(call);
  Require(!tasks.empty(), "no reward waits", TaskIsOver);
  for (const TaskInfo* task : tasks) Collect(call, *task);
  SumReceivedItems(call);
  call.ReplyDefault("character_cards", Json::Object());
});

// Players of earlier builds count as new until here: what they have collected from the other tabs tells those apart for
// whom these were open.
bool HasHadAllTabs(const Call& call) {
  return std::ranges::any_of(call.State<TaskHistory>().entries,
                             [](const TaskHistory::Entry& entry) { return entry.tab < IraiTab::beginner; });
}

// For good: a later task for beginners closes no tab again.
const Hook existing(When::AfterCall, [](Call& call) {
  if (!HasOnlyBeginnersTasks(call) || HasHadAllTabs(call)) call.State<Profile>().new_user = 0;
});

const Endpoint history("game/taskPresentReceivedHistory", By::Player, [](Call& call) {
  call.Reply("task_present_received_history", ToJson(call.State<TaskHistory>().entries));
});

const Endpoint advance("walk/taskProgress", By::Walk, [](Call& call) {
  call.Progress(call.Body<IraiType>("type"), call.body.Int("value", Call::anyValue), call.body.Int("amount", 1));
});

// All open tasks of a tab, or those from a number on, whatever they count.
const Endpoint reach("walk/tasksReach", By::Walk, [](Call& call) {
  for (const TaskInfo* task : OpenTasks(call))
    if (task->tab == call.Body<IraiTab>("tab") && TaskNo(*task) >= call.body.Int("first", 1))
      call.Reach(task->type, task->complete_count);
});

}  // namespace

}  // namespace Server
