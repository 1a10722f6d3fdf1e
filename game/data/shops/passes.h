// Passes: products of the mana-stone shop that have an effect for some time.
#pragma once

#include "data/items/rewards.h"
#include "data/shops/event_passes.h"

namespace Manager {

class ValidPassesInfo {
 public:
  struct Info {
    int id = 0;     // a ManaShopId
    DateTime time;  // when it expires
  };

  ValidPassesInfo() = default;
  explicit ValidPassesInfo(const Json& shop);

  const std::vector<Info>& GetInfo() const { return infoList; }  // the first to expire comes first
  const Info& GetInfo(ManaShopId id) const;
  // The seconds that automatic training takes for each training point (TP) with the best valid pass; -1 without one.
  int GetTrainingAutoTimePerTp() const;

  // These two use the state of the last reply: a pass that has expired since then still counts.
  ManaShopProductType GetProductType() const { return eventPassProductType; }
  bool IsEventLimitedPass() const { return RaisesCardBonuses(eventPassProductType); }
  void SetEventPassProductType();  // computes it from the passes

 private:
  std::vector<Info> infoList;
  ManaShopProductType eventPassProductType = ManaShopProductType::None;
};

// The rewards that passes have given.
class PassPresentsInfo {
 public:
  PassPresentsInfo() = default;
  explicit PassPresentsInfo(const Json& data);
  const std::vector<RewardInfo>& GetPassPresentsInfo() const { return pass_presents_info; }

 private:
  std::vector<RewardInfo> pass_presents_info;
};

}  // namespace Manager
