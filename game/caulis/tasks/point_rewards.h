// What the event's points bring next.
#pragma once

#include "data/events/event_info.h"
#include "data/items/rewards.h"

namespace CaulisEvent {

struct NextPointRewards {
  std::optional<Manager::RewardInfo> reward;   // of the first step that isn't reached
  bool isStory = false;                        // that step opens a story
  std::optional<Manager::RewardInfo> ssrCard;  // the first that a further step gives
  int pointsToCard = 0;
};
NextPointRewards NextRewardsOf(const Manager::EventTopInfo& event, int points);

}  // namespace CaulisEvent
