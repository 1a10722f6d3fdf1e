/*
 * Counts the stories among a replay's point rewards that the player has unlocked, by asking the
 * store's scenario selection about each listed id.
 */
#include "data/events/multiple_replay_tables.h"

#include "data/data_manager.h"
#include "data/stories/scenario_select_info.h"

namespace Manager {

int MultipleReplayPointRewardTable::GetHaveStoryCount(MultipleReplayEventId id) const {
  const HomeData::ScenarioSelectInfo& stories = *Store().scenario_select_info;
  return int(std::ranges::count_if(GetRewardInfos(id).event_scenario_id,
                                   [&](int story) { return stories.EventStoryIsUnlocked(story); }));
}

}  // namespace Manager
