// The mana-stone shop: its products, and the packs that the server offers now.
#pragma once

#include "core/date_time.h"
#include "data/ids.h"

class Json;
class Sheet;

namespace Home {
enum class ManaShopTabType : int32_t { NotChange = -1, Normal, Passes, Pack, Special };
}

namespace Manager {

class ManaShopTable {
 public:
  struct Info {
    ManaShopId id{};
    int order = 0;  // the highest comes first
  };

  ManaShopTable() = default;
  explicit ManaShopTable(const Sheet& sheet);
  const Info& GetSingleInfo(ManaShopId id) const;

 private:
  std::vector<Info> list;
};

class ManaShopPackInfo {
 public:
  struct Info {
    ManaShopId Id{};
    int Limit = 0;  // how many can still be bought
    bool IsRankUpType = false;
    DateTime StartTime, EndTime;
  };

  ManaShopPackInfo() = default;
  explicit ManaShopPackInfo(const Json& packs);
  const std::vector<Info>& GetInfo() const { return list; }

 private:
  std::vector<Info> list;
};

// For sorting: whether the shop shows x before y.
struct InfoOrderComparer {
  bool operator()(const ManaShopTable::Info& x, const ManaShopTable::Info& y) const;
};
struct InfoOrderTimeIdComparer {
  bool operator()(const ManaShopPackInfo::Info& x, const ManaShopPackInfo::Info& y) const;
};

}  // namespace Manager
