// Steps of an event's rewards that have nothing new for the player.
#pragma once

#include "util/ids.h"

namespace EventRewards {

// The player has all that such a step can give but once: its story, or its title or background, whichever comes first.
bool IsOwned(Manager::RewardGroupId rewards, int story);

std::vector<int> OwnedSteps();  // such steps of the current event, by their points

}  // namespace EventRewards
