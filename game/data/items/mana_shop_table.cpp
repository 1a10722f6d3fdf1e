/*
 * Holds the shop's products from the master sheet and the packs from the server's reply, and
 * defines the order in which both are shown. A pack has no order of its own:
 * InfoOrderTimeIdComparer finds it through the product with the same id, so the product table must
 * be filled before packs are sorted.
 */
#include "data/items/mana_shop_table.h"

#include "data/master/catalogue.h"
#include "data/master/lookups.h"
#include "data/reply.h"

namespace Manager {

static const SheetOf<&DataManager::mana_shop_table> sheet(13);

ManaShopTable::ManaShopTable(const Sheet& sheet) {
  for (const Row& row : sheet.EnabledRows()) list.push_back({.id = row[0], .order = row[21].Optional()});
}

const ManaShopTable::Info& ManaShopTable::GetSingleInfo(ManaShopId id) const { return FirstWith(list, &Info::id, id); }

ManaShopPackInfo::ManaShopPackInfo(const Json& packs) {
  for (const Json& pack : packs.Items())
    list.push_back({.Id = ManaShopId(pack.Int("shop_pack_id")),
                    .Limit = pack.Int("limit"),
                    .IsRankUpType = pack.Int("rankup") == 1,
                    .StartTime = Reply::ToDate(pack["start_time"]),
                    .EndTime = Reply::ToDate(pack["end_time"])});
}

bool InfoOrderComparer::operator()(const ManaShopTable::Info& x, const ManaShopTable::Info& y) const {
  // The order is negated to put the highest first: 5 comes before 3, as -5 < -3. Equal orders fall
  // back to the lower id.
  return std::tuple(-x.order, x.id) < std::tuple(-y.order, y.id);
}

bool InfoOrderTimeIdComparer::operator()(const ManaShopPackInfo::Info& x, const ManaShopPackInfo::Info& y) const {
  const auto key = [&products = *DataManager::Instance()->mana_shop_table](const ManaShopPackInfo::Info& pack) {
    // Among packs of equal order, the one that ends first leads; the id settles the rest, so that
    // the sorting is definite.
    return std::tuple(-products.GetSingleInfo(pack.Id).order, pack.EndTime, pack.Id);
  };
  return key(x) < key(y);
}

}  // namespace Manager
