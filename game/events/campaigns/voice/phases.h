// The rules of the voice campaign's map. The map consists of phases, each with tasks that unlock voices. These
// functions decide which phases are open or cleared, and the order of the tasks.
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
  bool IsClear = false;  // every task has reached its goal, even if its reward hasn't been collected
};

std::vector<PhaseContent> PhasesOf(const PhaseStartTimes& starts, const TaskContents& tasks, DateTime now);
// Tasks with a reward to collect come first, collected ones last.
TaskContents SortedTasksOf(int phase, const TaskContents& tasks);
std::string UnlockConditionsOf(int phase, const std::vector<PhaseContent>& phases, DateTime now);

}  // namespace VoiceCampaign
