#include "server/tasks/tasks.h"

#include "core/contains.h"
#include "server/boot/profile.h"
#include "server/endpoint.h"
#include "server/events/events.h"
#include "server/tasks/titles.h"

namespace Server {

namespace {

struct Tasks {
  static constexpr auto savedAs = "tasks";
  std::map<std::string, TaskProgress> states;  // by unique id
  DateTime lastLoginDay;
  MemberList<&Tasks::states, &Tasks::lastLoginDay> members;
};

Registry<IraiTab, CampaignTasks::Rules> rulesByTab("rules of the tasks' tab");

// A start of Min: always open; an end of Min: never over.
struct Period {
  DateTime start;
  DateTime end;     // until then the task can be done
  DateTime closes;  // until then its reward can be collected
};

Period PeriodOf(const Call& call, const TaskInfo& task) {
  const auto fixed = [](DateTime start, DateTime end) { return Period{start, end, end}; };
  if (task.tab == IraiTab::daily) return fixed(DayOf(call.now), DayOf(call.now).AddDays(1));
  if (task.tab == IraiTab::weekly) return fixed(WeekOf(call.now), WeekOf(call.now).AddDays(7));
  if (const auto turn = task.tab == IraiTab::event_ ? CurrentEvent(call) : std::nullopt)
    return {turn->start, turn->end, turn->closes};
  const DateTime end = EndOf(call, task);
  return fixed(DateTime::Min, end == DateTime::Max ? DateTime::Min : end);
}

bool CanBeDone(const Call& call, const TaskInfo& task) {
  const DateTime end = PeriodOf(call, task).end;
  return end == DateTime::Min || call.now <= end;
}

// A task that moves twice in one call is reported once; none is before the forced tutorial has introduced tasks.
void Announce(Call& call, const TaskInfo& task, bool isSilent) {
  if (call.State<Tutorials>().forced < Tutorials::finished) return;
  Json::ItemList entries = call.reply.Has("!task") ? call.reply["!task"].Items() : Json::ItemList();
  std::erase_if(entries, [&](const Json& entry) {
    return entry.Int("task_id") == TaskId(task) && entry.Int("no") == TaskNo(task);
  });
  entries.push_back(TaskReply(call, task).Set("is_silent", isSilent));
  call.Reply("!task", std::move(entries));
}

// Whether completing the task `part` is progress with the task `whole`.
bool CountsFor(const TaskInfo& part, const TaskInfo& whole) {
  if (whole.type == IraiType::irai_all_clear) return part.tab == whole.tab && part.type != whole.type;
  return whole.type == IraiType::parent_task && part.type != whole.type && part.parent_id != 0 &&
         part.parent_id == whole.parent_id;
}

// Whether the same deed leads to a smaller goal first. Only that one's progress gets a notice.
bool HasNearerGoal(const Call& call, const TaskInfo& task) {
  return std::ranges::any_of(OpenTasks(call), [&](const TaskInfo* other) {
    return other->type == task.type && other->value == task.value && other->complete_count < task.complete_count &&
           StateOf(call, *other).status == TaskProgress::Doing;
  });
}

void RaiseTo(Call& call, const TaskInfo& task, int64_t progress) {
  TaskProgress& state = RenewState(call, task);
  const bool isNews = progress > state.progress || progress >= task.complete_count;
  if (state.status != TaskProgress::Doing || !isNews || !CanBeDone(call, task)) return;
  state.progress = int(std::min<int64_t>(progress, task.complete_count));
  if (state.progress < task.complete_count) return Announce(call, task, HasNearerGoal(call, task));

  const std::vector<const TaskInfo*> openBefore = OpenTasks(call);
  state.status = TaskProgress::Complete;
  Announce(call, task, false);
  for (const TaskInfo* other : OpenTasks(call)) {
    if (!Contains(openBefore, other)) Announce(call, *other, true);
    if (CountsFor(task, *other)) RaiseTo(call, *other, StateOf(call, *other).progress + 1);
  }
}

// A day counts once, even if the clock is turned back and passes it again.
const Hook logIn(When::NewDay, [](Call& call) {
  DateTime& last = call.State<Tasks>().lastLoginDay;
  if (DayOf(call.now) <= last) return;
  last = DayOf(call.now);
  call.Progress(IraiType::login);
});

// How many of the open tasks that count for this one are complete.
int PartsDone(const Call& call, const TaskInfo& whole) {
  return int(std::ranges::count_if(OpenTasks(call), [&](const TaskInfo* part) {
    return CountsFor(*part, whole) && StateOf(call, *part).status != TaskProgress::Doing;
  }));
}

// Since the last log-in an update may have lowered a task's goal, or added a task whose parts are complete.
const Hook updatedTasks(When::LogIn, [](Call& call) {
  for (const TaskInfo* task : OpenTasks(call))
    RaiseTo(call, *task, std::max(StateOf(call, *task).progress, PartsDone(call, *task)));
});

const Hook eventSwap(When::EventSwap, [](Call& call) {
  for (const auto& [id, task] : call.Master<IraiTable>().AllRows())
    if (task.tab == IraiTab::event_) call.State<Tasks>().states.erase(id);
});

// Today's log-in also counts for an event that has begun since.
const Hook logInOfTheDay(When::BeforeHome, [](Call& call) { call.Reach(IraiType::login, 1); });

const Hook firstRank(When::SignUp, [](Call& call) { call.Reach(IraiType::user_rank, 1); }, Hook::Last);

const Hook home(
    When::Home,
    [](Call& call) {
      call.Reply("user/tasks", Json::ItemList());
      int openOfEvent = 0;
      for (const TaskInfo* task : OpenTasks(call)) {
        call.ReplyAdd("user/tasks", TaskReply(call, *task));
        openOfEvent += task->tab == IraiTab::event_ && StateOf(call, *task).status == TaskProgress::Doing;
      }
      const bool canDoThem = RunningEvent(call) && !HasOnlyBeginnersTasks(call);
      call.Reply("user/unachieved_event_task_count", canDoThem ? openOfEvent : 0);
    },
    Hook::First);

}  // namespace

CampaignTasks::CampaignTasks(IraiTab tab, Rules rules) { rulesByTab.Add(tab, rules); }

const CampaignTasks::Rules& CampaignTasks::Of(const TaskInfo& task) { return rulesByTab.Get(task.tab); }

int TaskId(const TaskInfo& task) { return std::stoi(task.unique_id); }
int TaskNo(const TaskInfo& task) { return std::stoi(task.unique_id.substr(task.unique_id.find('#') + 1)); }

DateTime EndOf(const Call& call, const TaskInfo& task) {
  return std::min(task.finish, CampaignTasks::Of(task).end(call));
}

std::vector<const TaskInfo*> OpenTasks(const Call& call) {
  std::vector<const TaskInfo*> open;
  for (const auto& [id, task] : call.Master<IraiTable>().AllRows())
    if (call.now <= EndOf(call, task) && CampaignTasks::Of(task).isOffered(call, task)) open.push_back(&task);
  return open;
}

bool HasOnlyBeginnersTasks(const Call& call) {
  return call.State<Profile>().new_user != 0 && std::ranges::any_of(OpenTasks(call), [&](const TaskInfo* task) {
           return task->tab == IraiTab::beginner && StateOf(call, *task).status != TaskProgress::Received;
         });
}

TaskProgress StateOf(const Call& call, const TaskInfo& task) {
  const TaskProgress& last = ValueAt(call.State<Tasks>().states, task.unique_id);
  const DateTime period = PeriodOf(call, task).start;
  return period > last.period ? TaskProgress{.period = period} : last;
}

TaskProgress& RenewState(Call& call, const TaskInfo& task) {
  return call.State<Tasks>().states[task.unique_id] = StateOf(call, task);
}

Json TaskReply(const Call& call, const TaskInfo& task) {
  const TaskProgress state = StateOf(call, task);
  const Period period = PeriodOf(call, task);
  return Json::Object({{"task_id", TaskId(task)},
                       {"no", TaskNo(task)},
                       {"status", state.status},
                       {"progress", state.status == TaskProgress::Doing ? state.progress : task.complete_count},
                       {"achieved_end_time", ToJson(period.end)},
                       {"end_time", ToJson(period.closes)}});
}

void Call::Progress(IraiType type, int value, int amount) {
  for (const TaskInfo* task : OpenTasks(*this))
    if (task->type == type && (task->value == anyValue || task->value == value))
      RaiseTo(*this, *task, int64_t(StateOf(*this, *task).progress) + amount);
  RaiseTally(*this, type, int64_t(State<TitleTallies>().counts[type]) + amount);
}

// Such tasks often repeat their goal as their value, so without a value all of the type are meant.
void Call::Reach(IraiType type, int level, int value) {
  for (const TaskInfo* task : OpenTasks(*this))
    if (task->type == type && (value == anyValue || task->value == anyValue || task->value == value))
      RaiseTo(*this, *task, level);
  RaiseTally(*this, type, level);
}

}  // namespace Server
