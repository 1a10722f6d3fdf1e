/*
 * Hands out the rewards of a group one by one, checking the room for each; a stack that fits only
 * in part goes to the presents whole.
 */
#include "server/events/prizes.h"

#include "server/items/rewards.h"

namespace Server {

void PayPrize(Call& call, RewardGroupId group, std::string_view title) {
  for (const RewardInfo& reward : RewardsOf(call, group)) {
    if (reward.type == RewardType::item && RoomFor(call, reward) >= reward.count)
      call.Grant(reward);
    else
      call.ReplyAdd("box_presents", SendPresent(call, reward, title));
  }
}

}  // namespace Server
