// The possible drops of the training ground's stages. lottery_rate is a row's weight in the draw.
#pragma once

#include "data/items/rewards.h"

class Sheet;

namespace Forging {

class ForgingDropGroupTable {
 public:
  struct ForgingDropGroupInfo {
    int forging_drop_group_id = 0;  // the id by which stages refer to it
    int drop_group_id = 0;
    int lottery_rate = 0;
  };

  ForgingDropGroupTable() = default;
  explicit ForgingDropGroupTable(const Sheet& sheet);
  std::vector<ForgingDropGroupInfo> GetInfoList(int forging_drop_group_id) const;

 private:
  std::vector<ForgingDropGroupInfo> InfoList;
};

class ForgingDropItemTable {
 public:
  struct ForgingDropItemInfo {
    int id = 0, drop_group_id = 0;
    Manager::RewardType reward_type{};
    int reward_id = 0;
    int lottery_rate = 0;
    int min = 0, max = 0;  // the number of items that drop
  };

  ForgingDropItemTable() = default;
  explicit ForgingDropItemTable(const Sheet& sheet);
  std::vector<ForgingDropItemInfo> GetInfoList(int drop_group_id) const;

 private:
  std::vector<ForgingDropItemInfo> InfoList;
};

// Everything that a stage can drop, each with the highest number that drops at once.
std::vector<Manager::RewardInfo> PossibleDrops(int forgingDropGroup, const ForgingDropGroupTable& groups,
                                               const ForgingDropItemTable& items);

}  // namespace Forging
