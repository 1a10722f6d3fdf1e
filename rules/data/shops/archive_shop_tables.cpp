/*
 * Loads the archive shops and their items, and works out what a story item unlocks and costs. An
 * item for a whole chapter doesn't list its episodes: they are the items that share its chapter id
 * and have an episode id. PriceOf gets them from LockedEpisodesOf, so a chapter's price and the
 * episodes it unlocks agree. The caller passes in what is unlocked, since these tables hold no
 * state of the player.
 */
#include "data/shops/archive_shop_tables.h"

#include "data/master/catalogue.h"
#include "data/master/lookups.h"

namespace Manager {

static const SheetOf<&MasterTables::archive_shop_table> shopSheet(114);
static const SheetOf<&MasterTables::archive_shop_item_table> itemSheet(115);

ArchiveShopTable::ArchiveShopTable(const Sheet& sheet) {
  // A shop without an end time gets DateTime::Max, so a comparison with the end needs no special
  // case.
  for (const Row& row : sheet.Rows()) _list.push_back({row[0], row[3], row[4].Or(DateTime::Max), row[5], row[6]});
}

const ArchiveShopTable::Info& ArchiveShopTable::GetShopInfo(ArchiveShopId shopId) const {
  return FirstWith(_list, &Info::archiveShopId, shopId);
}

// ---- items

ArchiveShopItemTable::ArchiveShopItemTable(const Sheet& sheet) {
  // If an id occurs twice, the later row replaces the earlier one.
  for (const Row& row : sheet.Rows())
    _dict[row[0]] = {.ArchiveShopItemId = row[0],
                     .ArchiveShopId = row[2],
                     .RewardGroupId = row[3].Optional(),
                     .ConsumeItemId = row[4],
                     .Price = row[5],
                     .Name = row[6],
                     .MiniDescription = row[7],
                     .Description = row[8],
                     .Limit = row[9],
                     .EventScenarioChapterId = row[10].Optional(),
                     .EventScenarioId = row[11].Optional(),
                     .EventId = row[12].Optional()};
}

std::vector<ArchiveShopItemTable::Info> ArchiveShopItemTable::GetArchiveShopItemInfos(
    ArchiveShopId archiveShopId) const {
  return RowsWith(_dict, &Info::ArchiveShopId, archiveShopId);
}

ItemID ArchiveShopItemTable::GetConsumeItemId(ArchiveShopId archiveShopId) const {
  const Info* item = FindRow(_dict, &Info::ArchiveShopId, archiveShopId);
  // A shop without items gives none.
  return item ? item->ConsumeItemId : ItemID::none;
}

ArchiveShopId ArchiveShopItemTable::GetArchiveShopIdByEventScenarioChapterId(int eventScenarioChapterId) const {
  return FirstWith(_dict, &Info::EventScenarioChapterId, eventScenarioChapterId).ArchiveShopId;
}

ArchiveShopId ArchiveShopItemTable::GetArchiveShopIdByEventId(EventId eventId) const {
  return FirstWith(_dict, &Info::EventId, eventId).ArchiveShopId;
}

std::vector<ArchiveShopItemTable::Info> ArchiveShopItemTable::GetScenarioListByEventScenarioChapterId(
    int eventScenarioChapterId) const {
  // The test for an episode id leaves out the item for the chapter itself, which would otherwise
  // count as one of its own episodes.
  return RowsWhere(_dict, [=](const Info& item) {
    return item.EventScenarioChapterId == eventScenarioChapterId && item.EventScenarioId != 0;
  });
}

std::vector<ArchiveShopItemTable::Info> ArchiveShopItemTable::LockedEpisodesOf(const Info& story,
                                                                               const IsUnlocked& isUnlocked) const {
  // An item for one episode stands for itself; one for a chapter is expanded into its episodes.
  std::vector<Info> episodes = story.EventScenarioId != 0
                                   ? std::vector{story}
                                   : GetScenarioListByEventScenarioChapterId(story.EventScenarioChapterId);
  // The list ends up empty if the player has everything already.
  std::erase_if(episodes, [&](const Info& episode) { return isUnlocked(episode.EventScenarioId); });
  return episodes;
}

int ArchiveShopItemTable::PriceOf(const Info& item, const IsUnlocked& isUnlocked) const {
  // Other items, single episodes included, keep their listed price, even if the episode is
  // unlocked. A chapter's own Price isn't used: with episodes at 100, 100 and 150 of which the
  // first is unlocked, it costs 250.
  if (!item.IsStory() || item.EventScenarioId != 0) return item.Price;
  int sum = 0;
  for (const Info& episode : LockedEpisodesOf(item, isUnlocked)) sum += episode.Price;
  return sum;
}

}  // namespace Manager
