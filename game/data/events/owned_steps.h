// Steps among an event's rewards that have nothing new for the player.
#pragma once

#include "util/ids.h"

namespace EventRewards {

// Returns whether the player already owns the step's unique reward: its story, or else its title or background.
bool IsOwned(Manager::RewardGroupId rewards, int story);

std::vector<int> OwnedSteps();  // the owned steps of the current event, named by the points that they need

}  // namespace EventRewards
