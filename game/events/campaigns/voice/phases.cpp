/*
 * Derives the state of the map and the order of the tasks from the arguments alone and keeps
 * nothing between calls. PhasesOf reduces the tasks to what LastOpenPhase needs, and its result is
 * in turn what UnlockConditionsOf reads to explain a closed phase.
 */
#include "events/campaigns/voice/phases.h"

#include "data/master/rows.h"
#include "util/time_texts.h"

namespace VoiceCampaign {

using enum Manager::IraiStatus;

static int PhaseOf(const TaskContent& task) { return task.row.voicecp_phase_id; }

// Whether no task of the phase is left to do. A phase without tasks only counts as cleared if a later phase has some.
static bool IsClear(int phase, const TaskContents& tasks) {
  return std::ranges::any_of(tasks, [&](const TaskContent& task) { return PhaseOf(task) >= phase; }) &&
         std::ranges::none_of(tasks,
                              [&](const TaskContent& task) { return PhaseOf(task) == phase && task.status == doing; });
}

std::vector<PhaseContent> PhasesOf(const PhaseStartTimes& starts, const TaskContents& tasks, DateTime now) {
  std::vector<PhaseTask> progress;
  // The flags say whether the task was begun and whether its goal is reached. A task in doing
  // gives false, false at progress 0 and true, false at progress 1; a complete or received one
  // gives true, true.
  for (const TaskContent& task : tasks)
    progress.push_back({PhaseOf(task), task.status != doing || task.progress > 0, task.status != doing});
  const int lastOpen = LastOpenPhase(starts, progress, now);
  std::vector<PhaseContent> phases;
  // Everything up to lastOpen is unlocked, so there are no closed phases between open ones.
  for (const auto& [phase, start] : starts) phases.push_back({phase, start, phase <= lastOpen, IsClear(phase, tasks)});
  return phases;
}

TaskContents SortedTasksOf(int phase, const TaskContents& tasks) {
  TaskContents sorted;
  // One pass per status keeps the given order among tasks of the same status.
  for (const Manager::IraiStatus status : {complete, doing, received})
    for (const TaskContent& task : tasks)
      if (PhaseOf(task) == phase && task.status == status) sorted.push_back(task);
  return sorted;
}

std::string UnlockConditionsOf(int phase, const std::vector<PhaseContent>& phases, DateTime now) {
  using Manager::FindRow;
  std::string text;
  if (const PhaseContent* target = FindRow(phases, &PhaseContent::Phase, phase); target && now <= target->StartTime)
    text = fmt::format("・{} 以降", TimeText::MinuteInWords(target->StartTime));
  // The first phase finds no predecessor and skips this. If both conditions apply, each gets its
  // own line; if neither does, the text stays empty.
  if (const PhaseContent* before = FindRow(phases, &PhaseContent::Phase, phase - 1); before && !before->IsClear)
    text += fmt::format("{}・１つ前のマスの依頼を全て達成", text.empty() ? "" : "\n");
  return text;
}

}  // namespace VoiceCampaign
