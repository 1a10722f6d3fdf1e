/*
 * Finds a pass by its id, reduces a list of products to the one event pass that it amounts to, and
 * unpacks the gifts in a reply.
 */
#include "data/shops/passes.h"

#include "data/master/lookups.h"
#include "data/reply.h"

namespace Manager {

using enum ManaShopProductType;

const ValidPassesInfo::Info& ValidPassesInfo::GetInfo(ManaShopId id) const {
  return FirstWith(infoList, &Info::id, int(id));
}

ManaShopProductType EventPassAmong(const std::vector<ManaShopProductType>& products) {
  ManaShopProductType held = None;
  // Two different event passes add up to EventPassAll, while the same one twice stays itself.
  // Other products are skipped.
  for (const ManaShopProductType type : products)
    if (type == EventPassYakusaiRateAndPtTokkou || type == EventPassAll || type == EventPassYakusaiBonus)
      held = held == None || held == type ? type : EventPassAll;
  return held;
}

PassPresentsInfo::PassPresentsInfo(const Json& data) {
  if (data.IsNull()) return;
  for (const Json& present : Reply::ItemsOf(data, "pass_presents")) {
    const Json& item = present["item"];
    pass_presents_info.push_back({RewardType(item.Int("type")), item.Int("id"), item.Int("count")});
  }
}

}  // namespace Manager
