// The next rewards for event points.
#pragma once

#include "data/events/event_info.h"
#include "data/items/rewards.h"

namespace CaulisEvent {

struct NextPointRewards {
  std::optional<Manager::RewardInfo> reward;   // the first reward that the player hasn't reached
  bool isStory = false;                        // that reward also unlocks a story
  std::optional<Manager::RewardInfo> ssrCard;  // the next card of the rarity SSR among the later rewards
  int pointsToCard = 0;
};
NextPointRewards NextRewardsOf(const Manager::EventTopInfo& event, int points);

}  // namespace CaulisEvent
