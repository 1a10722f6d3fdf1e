/*
 * Keeps the archive shops' offers by item id and tells which of them are within their sale time.
 * The constructor and later updates both go through UpdateArchiveShopInfo, so an item is read the
 * same way in either case. The time is checked at each question, not when an offer is stored:
 * offers that have ended stay in the map, and an answer can change without a new reply. Limit
 * plays no part in these checks.
 */
#include "data/shops/archive_shop.h"

#include "data/data_manager.h"
#include "data/master/lookups.h"
#include "data/reply.h"
#include "util/json_extension.h"

namespace Manager {

ArchiveShopInfo::ArchiveShopInfo(const Json& user) {
  for (const Json& item : Reply::ItemsOf(user, "archive_shop")) UpdateArchiveShopInfo(item);
}

void ArchiveShopInfo::UpdateArchiveShopInfo(const Json& item) {
  const ArchiveShopItemId id{JsonExtension::GetInt(item, "archive_shop_item_id")};
  // Replaces the whole entry, so nothing of an earlier one remains. An item with neither date is
  // on sale at any time.
  _archiveItemDict[id] = {.ArchiveShopItemId = id,
                          .Limit = item.Has("limit") ? JsonExtension::GetInt(item, "limit") : INT32_MAX,
                          .StartTime = Reply::DateOf(item, "start_time", DateTime::Min),
                          .EndTime = Reply::DateOf(item, "end_time", DateTime::Max)};
}

static bool IsOnSale(const ArchiveShopInfo::Info& item) {
  const DateTime now = ServerNow();
  return item.StartTime <= now && now <= item.EndTime;
}

bool ArchiveShopInfo::CheckActiveTimeArchiveShopItem() const { return !IdsWhere(_archiveItemDict, IsOnSale).empty(); }

bool ArchiveShopInfo::CheckActiveTimeArchiveShopItem(ArchiveShopItemId id) const {
  const Info* item = _archiveItemDict.Find(id);
  return item && IsOnSale(*item);
}

std::vector<ArchiveShopId> ArchiveShopInfo::GetActiveTimeArchiveShopIdList() const {
  const ArchiveShopItemTable& items = *Store().archive_shop_item_table;
  std::vector<ArchiveShopId> shops;
  // If items 1 and 2 belong to shop 7 and item 3 to shop 9, the result is 7 and 9. An item without
  // a shop is skipped.
  for (const auto& [id, offer] : _archiveItemDict) {
    if (!CheckActiveTimeArchiveShopItem(id)) continue;
    const ArchiveShopId shop = items.GetArchiveShopItemInfo(id).ArchiveShopId;
    if (shop != ArchiveShopId::none) AddIfMissing(shops, shop);
  }
  return shops;
}

}  // namespace Manager
