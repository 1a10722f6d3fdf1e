// The campaign in which all players collect an item together; the totals that they reach give rewards.
#pragma once

#include "core/ordered_map.h"
#include "util/ids.h"

class Json;
class Sheet;

namespace Manager {

class CollectItemCpTable {
 public:
  struct CampaignInfo {
    CampaignId id{};
    // 1: the campaign's screen has a shortcut to training, to the training ground, to item synthesis.
    int ikusei_flag = 0, mission_flag = 0, composite_flag = 0;
    std::string html_name;  // the page that explains it
  };

  CollectItemCpTable() = default;
  explicit CollectItemCpTable(const Sheet& sheet);
  const CampaignInfo& GetCampaignInfo(CampaignId campaignId) const { return dict.Get(campaignId); }

 private:
  OrderedMap<CampaignId, CampaignInfo> dict;
};

class CollectItemCpRewardTable {
 public:
  struct RewardData {
    int status = 0;          // not used
    std::string need_count;  // the players' total; a text, since it may exceed 32 bits
    int reward_group_id = 0;
  };
  struct RewardInfo {
    int id = 0;  // the sheet has a row for each reward; this is the id of the campaign's last one
    CampaignId campaignId{};
    std::vector<RewardData> rewardDataList;
  };

  CollectItemCpRewardTable() = default;
  explicit CollectItemCpRewardTable(const Sheet& sheet);
  const RewardInfo& GetRewardInfo(CampaignId campaignId) const { return dict.Get(campaignId); }
  // The rewards for this total and higher ones.
  std::vector<RewardData> GetNextItemAfterInfo(CampaignId campaignId, double nextNeedCount) const;

 private:
  OrderedMap<CampaignId, RewardInfo> dict;
};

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
