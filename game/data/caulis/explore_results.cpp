/*
 * Turns explorations' rewards in a reply into records: the ones just collected, and a list of
 * those paid out after an event. Both hand their items to DataManager::ParseRewardInfo.
 */
#include "data/caulis/explore_results.h"

#include "data/data_manager.h"
#include "data/reply.h"

namespace Manager {

CaulisExploreResultInfo::CaulisExploreResultInfo(const Json& reply)
    : mp_boost_flag(reply.Bool("mp_boost_flag")),
      user_rank_exp(reply.Int("user_rank_exp")),
      caulis_key_count(reply.Int("caulis_key_count")),
      drop_items(Reply::ToList(reply["drop_items"].Items(), DataManager::ParseRewardInfo)),
      before_sympathy_exp(reply.Int("before_sympathy_exp", 0)),
      after_sympathy_exp(reply.Int("after_sympathy_exp", 0)) {
  // The names of the members are the slots, as text, and become the keys: {"2": 5} gives
  // explore_get_reward_count[2] = 5. hasOverflow isn't read here and stays false.
  for (const auto& [slot, count] : reply["explore_get_reward_count"].Members())
    explore_get_reward_count[Reply::ToId<int>(slot)] = count.Int();
}

CaulisExploreRewardTable::CaulisExploreRewardTable(const Json& rewards) {
  for (const Json& reward : rewards.Items())
    list.push_back({.userRankExp = reward.Int("user_rank_exp"),
                    .caulisKeyCount = reward.Int("caulis_key_count"),
                    .exchangeRewardItem = DataManager::ParseRewardInfo(reward["exchange_reward_item"]),
                    .dropItems = Reply::ToList(reward["drop_items"].Items(), DataManager::ParseRewardInfo)});
}

}  // namespace Manager
