/*
 * Loads the products and packs from their sheets and lays the server's current offers over the
 * products. The product sheet must be loaded before SetManaInfo runs, since it matches each offer
 * to a row of list by id, updates that row and copies it to dummy_list. GetSingleInfo thus
 * searches all products, while GetSingleInfoByServer and HasManaInfoByProductType see only the
 * latest offers.
 */
#include "data/shops/mana_shop_tables.h"

#include "data/master/catalogue.h"
#include "data/master/lookups.h"
#include "data/reply.h"
#include "util/debug.h"

namespace Manager {

static const SheetOf<&MasterTables::mana_shop_table> productSheet(13);
static const SheetOf<&MasterTables::ManaShopPackTable> packSheet(111);

// Marks "no limit" in a product without an offer, in an offer that names no limit, and in the
// credit that the server sends.
constexpr int noLimit = -1;

// ---- products

ManaShopTable::ManaShopTable(const Sheet& sheet) {
  for (const Row& row : sheet.EnabledRows())
    list.push_back({.id = row[0],
                    .num = row[2],
                    .name = row[3],
                    .price = row[4],
                    .charge = row[5],
                    .free = row[6],
                    .limit = noLimit,
                    .start_date = row[8].Optional(),
                    .end_date = row[9].Optional(),
                    .apple_id = row[10],
                    .google_id = row[11],
                    .adjust = row[12].Optional(),
                    .bonus_reward_group_id = row[13].Optional(),
                    .resource_id = row[14].Optional(),
                    .productType = row[15].Or(ManaShopProductType::None),
                    .html_name = row[16].Optional(),
                    .limitTimeType = row[19].Optional(),
                    .autoTrainingTimePerTp = row[20].Or(-1),
                    .order = row[21].Optional(),
                    .purchase_limit = row[7].TryInt().value_or(0),
                    .pass_days = row[17].TryInt().value_or(0),
                    .daily_reward_group_id = RewardGroupId(row[18].TryInt().value_or(0))});
}

bool ManaShopTable::Info::IsReleased() const {
  const DateTime now = ServerNow();
  // Both bounds are exclusive: at exactly start_date or end_date the product isn't released.
  return start_date < now && (!has_limit_date() || now < end_date);
}

const ManaShopTable::Info& ManaShopTable::GetSingleInfo(ManaShopId id) const { return FirstWith(list, &Info::id, id); }

int ManaShopTable::GetGenteiPriceNo(int price) const {
  // Equal prices share a rank: with released limited products at 120, 480, 480 and 1000 yen, 480
  // gets 2 and 1000 gets 4.
  return 1 + int(std::ranges::count_if(list, [price](const Info& product) {
           return (product.limit != noLimit || product.has_limit_date()) && product.IsReleased() &&
                  product.price < price;
         }));
}

void ManaShopTable::SetManaInfo(const Json& items) {
  // Only dummy_list starts afresh. A product that this reply leaves out keeps its earlier limit
  // and period in list.
  dummy_list.clear();
  for (const Json& offer : items.Items()) {
    const auto product = std::ranges::find(list, ManaShopId(offer.Int("shop_item_id")), &Info::id);
    if (product == list.end()) continue;
    product->limit = offer.Int("limit", noLimit);
    product->start_date = Reply::DateOf(offer, "start_time", DateTime::Min);
    product->end_date = Reply::DateOf(offer, "end_time", DateTime::Min);
    dummy_list.push_back(*product);
  }
  std::ranges::stable_sort(dummy_list, InfoOrderComparer());
}

const ManaShopTable::Info& ManaShopTable::GetSingleInfoByServer(ManaShopId id) const {
  return FirstWith(dummy_list, &Info::id, id);
}

bool ManaShopTable::HasManaInfoByProductType(ManaShopProductType type) const {
  // The period is checked at each call, so an offer that ends after the reply stops counting
  // without a new one.
  return std::ranges::any_of(dummy_list,
                             [type](const Info& offer) { return offer.productType == type && offer.IsReleased(); });
}

void ManaShopTable::UpdateCredit(const Json& data) {
  const int credit = data.Int("credit");
  remaining_money = credit == noLimit ? 999999 : credit;
  Debug::LogFormat("remaining_money{}", remaining_money);
}

// ---- packs

ManaShopPackTable::ManaShopPackTable(const Sheet& sheet) {
  for (const Row& row : sheet.EnabledRows())
    list.push_back({row[0], row[2], row[3], row[4].TryInt().value_or(0), row[5]});
}

const ManaShopPackTable::Info& ManaShopPackTable::GetSingleInfo(ManaShopId id) const {
  return FirstWith(list, &Info::Id, id);
}

// ---- the order

bool InfoOrderComparer::operator()(const ManaShopTable::Info& x, const ManaShopTable::Info& y) const {
  // Negating order puts the higher one first, and equal ones go by rising id: (order 5, id 2), (9,
  // 3), (5, 1) are shown as ids 3, 1, 2.
  return std::tuple(-x.order, x.id) < std::tuple(-y.order, y.id);
}

}  // namespace Manager
