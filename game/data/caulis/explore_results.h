// The rewards that explorations of the tower have brought.
#pragma once

#include "core/ordered_map.h"
#include "data/items/rewards.h"

class Json;

namespace Manager {

// The rewards of an exploration that the player has just collected.
struct CaulisExploreResultInfo {
  CaulisExploreResultInfo() = default;
  explicit CaulisExploreResultInfo(const Json& reply);

  bool mp_boost_flag = false;
  int user_rank_exp = 0, caulis_key_count = 0;
  OrderedMap<int, int> explore_get_reward_count;  // today's rewarded explorations, by slot
  std::vector<RewardInfo> drop_items;
  int before_sympathy_exp = 0, after_sympathy_exp = 0;  // equal if the beast wasn't there
  bool hasOverflow = false;                             // some rewards went to the present box: see StorePresents
};

// The rewards of explorations that the player hadn't collected by the event's end, and which they get afterwards. A
// popup shows and clears them.
struct CaulisExploreRewardTable {
  struct Info {
    int userRankExp = 0, caulisKeyCount = 0;
    RewardInfo exchangeRewardItem;  // the items that the player gets instead of the event's keys
    std::vector<RewardInfo> dropItems;
  };

  CaulisExploreRewardTable() = default;
  explicit CaulisExploreRewardTable(const Json& rewards);
  const std::vector<Info>& GetCaulisExploreReward() const { return list; }
  void ClearCaulisExploreReward() { list.clear(); }

  std::vector<Info> list;
};

}  // namespace Manager
