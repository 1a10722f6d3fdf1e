// The campaign in which all players collect an item together; the totals that they reach give rewards.
#pragma once

#include "core/ordered_map.h"
#include "util/ids.h"

class Sheet;

namespace Manager {

// Reads a total of items. It is kept as a text, since it may exceed 32 bits; nothing for one that is no number.
std::optional<double> ToTotal(std::string_view text);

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
    std::string need_count;  // the players' total; see ToTotal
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

}  // namespace Manager
