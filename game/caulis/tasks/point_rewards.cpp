/*
 * Walks the steps of an event's point rewards in table order and collects, in one pass, the first
 * reward still ahead and the first SSR card still ahead.
 */
#include "caulis/tasks/point_rewards.h"

#include "data/cards/character_card_table.h"
#include "data/data_manager.h"
#include "util/debug.h"

using namespace Manager;

namespace CaulisEvent {

static bool IsSsrCard(const RewardInfo& reward) {
  // The type is tested first so that ids of other reward types aren't looked up as cards.
  return reward.type == RewardType::partnerKyara &&
         Store().character_card_table->GetInfo(CardId(reward.id)).rarity == Rarity::ssr;
}

NextPointRewards NextRewardsOf(const EventTopInfo& event, int points) {
  NextPointRewards next;
  bool isFirst = true;
  for (size_t step = 0; step < event.reward_point.size(); ++step) {
    if (event.reward_point[step] <= points) continue;
    const RewardGroup& group = Store().reward_group_table->GetInfo(event.reward[step]);
    if (group.info.empty())
      Debug::LogWarningFormat("Reward Infoが見つかりませんでした。 rewardGroupId : {}", int(event.reward[step]));
    if (std::exchange(isFirst, false)) {
      next.isStory = event.caulis_scenario_id[step] > 0;
      if (!group.info.empty()) next.reward = group.info.front();
    }
    const auto card = std::ranges::find_if(group.info, IsSsrCard);
    if (card == group.info.end()) continue;
    next.ssrCard = *card;
    // With steps at 100, 200 and 300, 150 points and the card at 300, the first reward comes from
    // 200 and pointsToCard is 150.
    next.pointsToCard = event.reward_point[step] - points;
    break;
  }
  return next;
}

}  // namespace CaulisEvent
