/*
 * Reads the passes from the shop's reply and derives their effects from the product table, where a
 * pass id is looked up as a ManaShopId. Expiry is checked against the clock whenever the training
 * time is asked for, while the event pass type is computed once the list is filled and then kept.
 */
#include "data/shops/passes.h"

#include "data/data_manager.h"
#include "data/master/lookups.h"
#include "data/master/server_now.h"
#include "data/reply.h"

namespace Manager {

using enum ManaShopProductType;

static const ManaShopTable::Info& ProductOf(const ValidPassesInfo::Info& pass) {
  return Store().mana_shop_table->GetSingleInfo(ManaShopId(pass.id));
}

ValidPassesInfo::ValidPassesInfo(const Json& shop) {
  for (const Json& pass : Reply::ItemsOf(shop, "valid_passes"))
    infoList.push_back({pass.Int("shop_item_id"), Reply::ToDate(pass["expiration_date"])});
  std::ranges::stable_sort(infoList, {}, &Info::time);
  SetEventPassProductType();
}

const ValidPassesInfo::Info& ValidPassesInfo::GetInfo(ManaShopId id) const {
  return FirstWith(infoList, &Info::id, int(id));
}

int ValidPassesInfo::GetTrainingAutoTimePerTp() const {
  const DateTime now = ServerNow();
  int best = -1;
  for (const Info& pass : infoList) {
    const ManaShopTable::Info& product = ProductOf(pass);
    // Products with -1 have no training time and must be skipped, or -1 would count as the
    // smallest value. With valid passes of 30 and 20 seconds, best goes from -1 to 30 to 20.
    if (pass.time < now || product.productType != TrainingAutoPack || product.autoTrainingTimePerTp == -1) continue;
    if (best == -1 || product.autoTrainingTimePerTp < best) best = product.autoTrainingTimePerTp;
  }
  return best;
}

void ValidPassesInfo::SetEventPassProductType() {
  std::vector<ManaShopProductType> products;
  for (const Info& pass : infoList) products.push_back(ProductOf(pass).productType);
  eventPassProductType = EventPassAmong(products);
}

PassPresentsInfo::PassPresentsInfo(const Json& data) {
  if (data.IsNull()) return;
  for (const Json& present : Reply::ItemsOf(data, "pass_presents")) {
    const Json& item = present["item"];
    pass_presents_info.push_back({RewardType(item.Int("type")), item.Int("id"), item.Int("count")});
  }
}

}  // namespace Manager
