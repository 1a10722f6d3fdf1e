// The archive shops, which sell rewards of past events, above all their stories: one shop for each event.
#pragma once

#include "core/date_time.h"
#include "core/ordered_map.h"
#include "util/ids.h"

class Sheet;

namespace Manager {

enum class ArchiveShopItemId : int32_t { none };

class ArchiveShopTable {
 public:
  struct Info {
    ArchiveShopId archiveShopId{};
    DateTime startTime, endTime;  // Max: no end
    std::string thumbnail;
    int order = 0;
  };

  ArchiveShopTable() = default;
  explicit ArchiveShopTable(const Sheet& sheet);
  const Info& GetShopInfo(ArchiveShopId shopId) const;

 private:
  std::vector<Info> _list;
};

class ArchiveShopItemTable {
 public:
  struct Info {
    Manager::ArchiveShopItemId ArchiveShopItemId{};
    Manager::ArchiveShopId ArchiveShopId{};
    Manager::RewardGroupId RewardGroupId{};
    ItemID ConsumeItemId{};
    int Price = 0;
    std::string Name, MiniDescription, Description;
    int Limit = 0;  // how many each player can buy
    int EventScenarioChapterId = 0;
    int EventScenarioId = 0;  // the episode that it unlocks; 0: a whole chapter, or no story at all
    Manager::EventId EventId{};

    bool IsStory() const { return EventScenarioChapterId > 0; }  // whether it unlocks one episode, or a whole chapter
  };

  ArchiveShopItemTable() = default;
  explicit ArchiveShopItemTable(const Sheet& sheet);

  const Info& GetArchiveShopItemInfo(ArchiveShopItemId id) const { return _dict.Get(id); }
  std::vector<Info> GetArchiveShopItemInfos(ArchiveShopId archiveShopId) const;
  // The item with which the shop is paid: that of its first item.
  ItemID GetConsumeItemId(ArchiveShopId archiveShopId) const;
  ArchiveShopId GetArchiveShopIdByEventScenarioChapterId(int eventScenarioChapterId) const;
  ArchiveShopId GetArchiveShopIdByEventId(EventId eventId) const;
  std::vector<Info> GetScenarioListByEventScenarioChapterId(int eventScenarioChapterId) const;

  const OrderedMap<ArchiveShopItemId, Info>& AllRows() const { return _dict; }

  using IsUnlocked = std::function<bool(int episode)>;
  // The episodes that buying this story would unlock.
  std::vector<Info> LockedEpisodesOf(const Info& story, const IsUnlocked& isUnlocked) const;
  // A chapter costs the sum of its episodes that are still locked.
  int PriceOf(const Info& item, const IsUnlocked& isUnlocked) const;

 private:
  OrderedMap<ArchiveShopItemId, Info> _dict;
};

}  // namespace Manager
