// The voice campaign's phases, which open one after another.
#pragma once

#include "core/date_time.h"

namespace VoiceCampaign {

using PhaseStartTimes = std::vector<std::pair<int, DateTime>>;  // the start of each phase, in their order

struct PhaseTask {
  int phase = 0;
  bool isBegun = false, isDone = false;
};

// Returns the last phase that is open. A phase opens at its start, once all tasks of the one before it are done. When
// one of its own tasks has begun it stays open, whatever tasks an update adds to earlier phases.
int LastOpenPhase(const PhaseStartTimes& starts, const std::vector<PhaseTask>& tasks, DateTime now);

}  // namespace VoiceCampaign
