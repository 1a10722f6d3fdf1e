/*
 * Works out how far the campaign's phases have opened.
 */
#include "data/campaigns/voice_phases.h"

namespace VoiceCampaign {

int LastOpenPhase(const PhaseStartTimes& starts, const std::vector<PhaseTask>& tasks, DateTime now) {
  int last = 0;
  // Phases with a begun task count as open before any date is checked.
  for (const PhaseTask& task : tasks)
    if (task.isBegun) last = std::max(last, task.phase);
  for (const auto& [phase, start] : starts) {
    if (phase <= last) continue;
    const auto isLeft = [last](const PhaseTask& task) { return task.phase == last && !task.isDone; };
    // The first phase that can't open stops the search, so none is skipped.
    if (now < start || std::ranges::any_of(tasks, isLeft)) break;
    last = phase;
  }
  return last;
}

}  // namespace VoiceCampaign
