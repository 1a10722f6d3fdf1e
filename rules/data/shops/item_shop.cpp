/*
 * Loads the sets and banners of the item shop from the master data, and keeps the current offers
 * from replies. The constructor of ItemShopInfo fills the list with the offers that are on sale at
 * that moment. UpdateShopInfo later replaces single offers in it, matched by their id.
 */
#include "data/shops/item_shop.h"

#include "core/text.h"
#include "data/cards/character_card_table.h"
#include "data/items/rewards.h"
#include "data/master/catalogue.h"
#include "data/master/lookups.h"
#include "data/reply.h"

namespace Manager {

static const SheetOf<&MasterTables::item_shop_table> setSheet(46);
static const SheetOf<&MasterTables::item_shop_banner_table> bannerSheet(75);

// ---- sets

static DateTime DateOrMin(std::string_view text) { return DateTime::Parse(text).value_or(DateTime::Min); }

ItemShopTable::ItemShopTable(const Sheet& sheet) {
  // The times and the limit are parsed from text: a time that can't be read becomes DateTime::Min,
  // a limit that can't be read 0.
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
  for (const Row& row : sheet.EnabledRows())
    _list.push_back({.id = row[0],
                     .no = row[2],
                     .thumb = row[3],
                     .special_shop = row[4].As<std::string_view>() != "0",
                     .days_left_color = row[5].Optional(),
                     .multiple_event_id = row[6].Optional()});
}

std::vector<ItemShopBannerTable::Info> ItemShopBannerTable::GetList() const {
  // Sorts a copy, highest number first. The list itself keeps the sheet's order, in which
  // GetSpecialShopId looks for the first special shop.
  return SortedBy(_list, &Info::no, std::greater());
}

int ItemShopBannerTable::GetSpecialShopId() const { return FirstWith(_list, &Info::special_shop, true).id; }

// ---- offers

static ItemShopInfo::Info SetIn(const Json& set) {
  // An offer without a limit counts as unlimited, and a missing time becomes DateTime::Min, which
  // Exist treats as no bound.
  return {.id = ItemShopSetId(set.Int("shop_item_id")),
          .left_num = set.Int("limit", ItemShopInfo::unlimited),
          .start_date = Reply::DateOf(set, "start_time", DateTime::Min),
          .end_date = Reply::DateOf(set, "end_time", DateTime::Min),
          .multiple_replay_selected_flag = set.Bool("multiple_replay_selected_flag", false)};
}

bool ItemShopInfo::Info::Exist() const {
  const DateTime now = ServerNow();
  // The end must be compared with Min first: an offer without an end would otherwise seem to have
  // ended long ago. The end itself is excluded, so an offer that ends at 12:00 is gone at 12:00.
  if (end_date != DateTime::Min) return start_date <= now && now < end_date;
  return start_date == DateTime::Min || start_date < now;
}

ItemShopInfo::ItemShopInfo(const Json& obj) {
  // The time is checked just once, here. An offer that ends later stays in the list, so call Exist
  // again before relying on it.
  for (const Json& set : Reply::ItemsOf(obj, "item_shop"))
    if (const Info info = SetIn(set); info.Exist()) list.push_back(info);
}

void ItemShopInfo::UpdateShopInfo(const Json& obj) {
  if (!obj.Has("item_shop")) return;
  // Here the member is a single set, not a list as in the constructor.
  const Info bought = SetIn(obj["item_shop"]);
  // The whole offer is replaced, so what the reply leaves out falls back to its default. A set
  // that isn't in the list is not added.
  if (const auto known = std::ranges::find(list, bought.id, &Info::id); known != list.end()) *known = bought;
}

const ItemShopInfo::Info& ItemShopInfo::GetSingleSet(ItemShopSetId id) const { return FirstWith(list, &Info::id, id); }

}  // namespace Manager
