#include "data/shops/archive_shop.h"

#include "data/data_manager.h"
#include "data/master/lookups.h"

namespace Manager {

// ---- offers

std::vector<ArchiveShopId> ArchiveShopInfo::GetActiveTimeArchiveShopIdList() const {
  const ArchiveShopItemTable& items = *Store().archive_shop_item_table;
  std::vector<ArchiveShopId> shops;
  for (const auto& [id, offer] : _archiveItemDict) {
    if (!CheckActiveTimeArchiveShopItem(id)) continue;
    const ArchiveShopId shop = items.GetArchiveShopItemInfo(id).ArchiveShopId;
    if (shop != ArchiveShopId::none) AddIfMissing(shops, shop);
  }
  return shops;
}

}  // namespace Manager
