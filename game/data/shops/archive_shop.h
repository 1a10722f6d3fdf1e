// What the archive shops offer the player.
#pragma once

#include "data/shops/archive_shop_tables.h"

class Json;

namespace Manager {

class ArchiveShopInfo {
 public:
  struct Info {
    Manager::ArchiveShopItemId ArchiveShopItemId{};
    int Limit = 0;                // purchases left
    DateTime StartTime, EndTime;  // both inclusive
  };

  ArchiveShopInfo() = default;
  explicit ArchiveShopInfo(const Json& user);
  void UpdateArchiveShopInfo(const Json& item);

  const OrderedMap<ArchiveShopItemId, Info>& ArchiveItemDict() const { return _archiveItemDict; }
  bool CheckActiveTimeArchiveShopItem() const;  // whether anything is on sale now
  bool CheckActiveTimeArchiveShopItem(ArchiveShopItemId id) const;
  std::vector<ArchiveShopId> GetActiveTimeArchiveShopIdList() const;  // the shops that have something on sale now

 private:
  OrderedMap<ArchiveShopItemId, Info> _archiveItemDict;
};

}  // namespace Manager
