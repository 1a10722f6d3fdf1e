// How far the campaign is in which all players collect an item together.
#pragma once

#include "data/campaigns/collect_item_tables.h"

class Json;

namespace Manager {

// How far all players have come.
struct CollectItemCpInfo {
  CollectItemCpInfo() = default;
  explicit CollectItemCpInfo(const Json& reply);

  bool entryFlag = false;         // the player takes part
  double totalItemCount = 0;      // the items of all players together
  RewardGroupId rewardGroupId{};  // the next reward; none once all are reached
  double nextNeedItemCount = -1;  // the players' total that the next reward needs; -1: unknown
};

// A reward that was newly reached. It stays in the store until its notice resets it.
struct CollectItemCpData {
  struct Reward {
    int rewardGroupId = 0;
    double rewardItemCount = 0;  // the total that was reached
  };
  struct Info {
    CampaignId id{};
    Reward reward;
  };

  CollectItemCpData() = default;
  explicit CollectItemCpData(const Json& reply);
  bool IsGetReward() const { return info.id != CampaignId::None; }
  const Reward& GetFirstGetReward() const { return info.reward; }

  Info info;
};

}  // namespace Manager
