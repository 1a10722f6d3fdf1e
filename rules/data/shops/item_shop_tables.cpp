/*
 * Loads the sets and banners of the item shop from two sheets. Both constructors take just the
 * enabled rows, and the lookups then search by a member other than the key, such as the reward
 * group.
 */
#include "data/shops/item_shop_tables.h"

#include "core/text.h"
#include "data/master/catalogue.h"
#include "data/master/lookups.h"

namespace Manager {

static const SheetOf<&MasterTables::item_shop_table> setSheet(46);
static const SheetOf<&MasterTables::item_shop_banner_table> bannerSheet(75);

// ---- sets

static DateTime DateOrMin(std::string_view text) { return DateTime::Parse(text).value_or(DateTime::Min); }

ItemShopTable::ItemShopTable(const Sheet& sheet) {
  // Cells for the times and the limit may hold no valid value. DateOrMin then gives DateTime::Min,
  // and the limit becomes 0, so a bad cell doesn't stop the load.
  for (const Row& row : sheet.EnabledRows())
    dict.Add(row[0], {.id = row[0],
                      .tab = row[2],
                      .name = row[6],
                      .mini_description = row[7],
                      .description = row[8],
                      .cost_item = row[4],
                      .price = row[5],
                      .reward_groupId = row[3],
                      .shop_id = row[13].IfPresent(),
                      .startTime = DateOrMin(row[10]),
                      .endTime = DateOrMin(row[11]),
                      .limit = Strings::ToInt(row[9]).value_or(0)});
}

const ItemShopTable::Info& ItemShopTable::GetInfo(RewardGroupId rewardGroupId) const {
  return FirstWith(dict, &Info::reward_groupId, rewardGroupId);
}

// ---- banners

ItemShopBannerTable::ItemShopBannerTable(const Sheet& sheet) {
  // The cell is compared as text, so anything other than "0" marks a special shop.
  for (const Row& row : sheet.EnabledRows())
    _list.push_back({.id = row[0],
                     .no = row[2],
                     .thumb = row[3],
                     .special_shop = row[4].As<std::string_view>() != "0",
                     .days_left_color = row[5].Optional(),
                     .multiple_event_id = row[6].Optional()});
}

std::vector<ItemShopBannerTable::Info> ItemShopBannerTable::GetList() const {
  // With the numbers 1, 3 and 2 the banners come out as 3, 2, 1; _list stays unsorted.
  return SortedBy(_list, &Info::no, std::greater());
}

// If several banners are marked as special, the first in the sheet's order counts, whatever its
// number.
int ItemShopBannerTable::GetSpecialShopId() const { return FirstWith(_list, &Info::special_shop, true).id; }

}  // namespace Manager
