// The steps of an event's point rewards that have nothing new for the player.
#pragma once

#include "util/ids.h"

namespace EventRewards {

// Returns whether the player already owns the unique reward of a step: its story, or else its title or background.
// `story`: the id of an event story; 0 if the step has none.
bool IsOwned(Manager::RewardGroupId rewards, int story);

std::vector<int> OwnedSteps();  // returns, for each owned step of the current event, the points that it needs

}  // namespace EventRewards
