// The titles that players can wear.
#pragma once

#include "core/ordered_map.h"
#include "util/ids.h"

class Sheet;

namespace Manager {

class ShouguoTable {
 public:
  struct Info {
    ShougouId id{};
    std::string name;
    std::string description;  // how it is earned
    int type = 0;             // 9: lists show it only if the player owns it
    RewardGroupId reward_group_id{};
  };

  ShouguoTable() = default;
  explicit ShouguoTable(const Sheet& sheet);
  const Info& GetInfo(ShougouId id) const { return dict.Get(id); }
  std::vector<Info> GetAll() const;

 private:
  OrderedMap<ShougouId, Info> dict;
};

}  // namespace Manager
