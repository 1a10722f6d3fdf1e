// The rules of the voice campaign's map: which phases are open and cleared, and in which order tasks are listed.
#pragma once

#include "data/campaigns/voice_campaign_info.h"
#include "data/tasks/irai_table.h"

namespace VoiceCampaign {

struct TaskContent : TaskInfo {
  Manager::IraiTable::Info row;
};
using TaskContents = std::vector<TaskContent>;

struct PhaseContent {
  int Phase = 0;
  DateTime StartTime;
  bool IsUnlock = false;
  bool IsClear = false;  // every task has reached its goal
};

// A phase opens when it has started, and the one before it has started and is cleared.
std::vector<PhaseContent> PhasesOf(const PhaseStartTimes& starts, const TaskContents& tasks, DateTime now);
TaskContents SortedTasksOf(int phase, const TaskContents& tasks);  // rewards first, what is received last
std::string UnlockConditionsOf(int phase, const std::vector<PhaseContent>& phases, DateTime now);

}  // namespace VoiceCampaign
