// Tasks that count what players have reached, or other tasks: whoever has done all else has done them.
#include "server/tasks/tasks.h"
#include "core/contains.h"
#include "server/cooking/kitchen.h"
#include "server/endpoint.h"
#include "server/events/events.h"
#include "server/player/params.h"
#include "tools/content/sheets.h"
#include "tools/rehearsal/stage.h"

namespace Rehearsal {

namespace {

using enum IraiType;
constexpr IraiType withEnd[] = {user_rank, affection_level_35, LoveOver, parent_task, irai_all_clear};

// All other types count deeds, which can be done any number of times.
void DoEverything(Call& call) {
  constexpr int much = 1'000'000'000;
  AddRankExp(call, much);
  for (const Kitchen::Guest& guest : RenewKitchen(call).guests) GainLove(call, guest.char_id, much);
  for (IraiType type{1}; type <= ForgingLimitedStageWin; type = IraiType(int(type) + 1))
    if (!Contains(withEnd, type)) call.Reach(type, much);
  RunHooks(When::LogIn, call);
}

// A task is right if it can be done on its last day: further ranks may have opened by then, but its parts have to last
// as long. One without an end is tried when all others have ended.
const Kind tasks([](Stage& stage) {
  std::set<DateTime> days{stage.now};
  for (const auto& [id, task] : stage.Master<IraiTable>().AllRows())
    if (task.finish.Year() < Content::never) days.insert(task.finish);
  days.insert(std::max(days.rbegin()->AddDays(1), stage.now.AddDays(365)));
  std::map<std::string, std::string> faults;  // of each task's last day, by the first cells of its row; empty: none
  for (const DateTime day : days)
    stage.Play({45, ""}, day, [&](Scene& scene) {
      DoEverything(scene.call);
      for (const TaskInfo* task : OpenTasks(scene.call)) {
        if (!Contains(withEnd, task->type)) continue;
        const bool isEventOver = CurrentEvent(scene.call) && !RunningEvent(scene.call);
        if (task->tab == IraiTab::event_ && isEventOver) continue;
        const TaskProgress state = StateOf(scene.call, *task);
        faults[fmt::format("{},{}", TaskId(*task), TaskNo(*task))] =
            state.status != TaskProgress::Doing ? ""
                                                : fmt::format("on its last day, whoever has done all else has {} of {}",
                                                              state.progress, task->complete_count);
      }
    });
  for (const auto& [row, fault] : faults)
    if (!fault.empty()) stage.Tell({45, row, "complete_count"}, fault);
});

}  // namespace

}  // namespace Rehearsal
