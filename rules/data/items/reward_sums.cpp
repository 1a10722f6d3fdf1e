/*
 * Merges rewards in one pass that looks for each one among the sums so far. Type and id must both
 * match, since an id has a meaning only within its type.
 */
#include "data/items/reward_sums.h"

namespace Manager {

std::vector<RewardInfo> SumsOfEachKind(std::span<const RewardInfo> rewards) {
  std::vector<RewardInfo> sums;
  for (const RewardInfo& reward : rewards) {
    const auto same = std::ranges::find(sums, std::pair(reward.type, reward.id),
                                        [](const RewardInfo& sum) { return std::pair(sum.type, sum.id); });
    if (same == sums.end())
      sums.push_back(reward);
    else
      same->count += reward.count;
  }
  return sums;
}

}  // namespace Manager
