/*
 * Loads the tables behind the treasure draws and follows the links between them.
 * CaulisEventDungeonDropGroupTable gives the Caulis drop groups of an ordeal room, one per
 * disaster rank and one for special items; CaulisDropGroup leads from such a group to item groups,
 * and CaulisDropItemTable from those to the rewards. Overrides can redirect the middle step, and
 * they are applied at each lookup by a single Caulis drop group, not when the sheet is loaded. The
 * weights are handed to the caller, which makes the draw.
 */
#include "data/caulis/drop_tables.h"

#include "core/contains.h"
#include "core/text.h"
#include "data/items/rewards.h"
#include "data/master/catalogue.h"
#include "data/master/lookups.h"
#include "data/master/override_table.h"
#include "data/master/surroundings.h"
#include "util/debug.h"

namespace Manager {

static const SheetOf<&MasterTables::caulis_drop_group> dropGroupSheet(151);
static const SheetOf<&MasterTables::caulis_drop_item> itemSheet(152);
static const SheetOf<&MasterTables::caulis_event_dungeon_drop_group> dungeonSheet(153);

// ---- which groups a dungeon draws from

CaulisEventDungeonDropGroupTable::CaulisEventDungeonDropGroupTable(const Sheet& sheet) {
  // Columns 4 to 7 belong to the disaster ranks 1 to 4, in this order. Column 2 isn't read.
  for (const Row& row : sheet.LenientRows(2))
    info.push_back({.event_id = row[0],
                    .dungeon_id = row[1],
                    .caulis_drop_group_id_special = row[3],
                    .caulis_drop_group_id_disaster_1 = row[4],
                    .caulis_drop_group_id_disaster_2 = row[5],
                    .caulis_drop_group_id_disaster_3 = row[6],
                    .caulis_drop_group_id_disaster_4 = row[7]});
}

int CaulisEventDungeonDropGroupTable::Info::GetDisasterRankOfDropGroupID(int disasterRank) const {
  switch (disasterRank) {
    case 2:
      return caulis_drop_group_id_disaster_2;
    case 3:
      return caulis_drop_group_id_disaster_3;
    case 4:
      return caulis_drop_group_id_disaster_4;
    default:
      return caulis_drop_group_id_disaster_1;
  }
}

const CaulisEventDungeonDropGroupTable::Info& CaulisEventDungeonDropGroupTable::GetInfo(EventId event_id,
                                                                                        DungeonId dungeon_id) const {
  return OrEmpty(FindRow(info, &Info::event_id, event_id, &Info::dungeon_id, dungeon_id));
}

std::vector<int> CaulisEventDungeonDropGroupTable::GetAllId(EventId event_id, DungeonId dungeon_id) const {
  const Info& groups = GetInfo(event_id, dungeon_id);
  // The special group goes first. With a special group 9 and the groups 5, 5, 6 and 9 for the
  // ranks, the result is 9, 5, 6. An unknown room has an empty row, so the result is then a single
  // 0 and not an empty list.
  std::vector<int> ids{groups.caulis_drop_group_id_special};
  for (int rank = 1; rank <= 4; ++rank) AddIfMissing(ids, groups.GetDisasterRankOfDropGroupID(rank));
  return ids;
}

int CaulisEventDungeonDropGroupTable::GetSpecialCaulisDropGroupId(EventId eventID, DungeonId dungeonID) const {
  return GetInfo(eventID, dungeonID).caulis_drop_group_id_special;
}

int CaulisEventDungeonDropGroupTable::GetCaulisDropGroupId(EventId eventID, DungeonId dungeonID, int type) const {
  // The range is checked here because GetDisasterRankOfDropGroupID would treat 0 or 5 like rank 1
  // and return a real group.
  return type >= 1 && type <= 4 ? GetInfo(eventID, dungeonID).GetDisasterRankOfDropGroupID(type) : 0;
}

// ---- groups

CaulisDropGroup::CaulisDropGroup(const Sheet& sheet) {
  for (const Row& row : sheet.LenientRows(3))
    _info.push_back(
        {.caulis_drop_group_id = row[0], .rarity = row[1], .drop_group_id = row[2], .lottery_rate = row[4]});
}

// Searches the rows as loaded, so drop_group_id must be the sheet's own value. A value that an
// override has put in its place, as in the rows from GetInfoList, may match nothing here.
const CaulisDropGroup::Info& CaulisDropGroup::GetInfo(int caulis_drop_group_id, int rarity, int drop_group_id) const {
  return OrEmpty(FindRow(_info, &Info::caulis_drop_group_id, caulis_drop_group_id, &Info::rarity, rarity,
                         &Info::drop_group_id, drop_group_id));
}

// Looks for an override of one row's item group. The row is identified by its three key values
// from the sheet, so this must be given a row that hasn't been overridden yet.
static int GetOverrideDropGroup(const CaulisDropGroup::Info& row) {
  std::string value;
  if (!Overrides().TryOverrideValue(CaulisDropGroup::TableName,
                                    {row.caulis_drop_group_id, row.rarity, row.drop_group_id}, "drop_group_id", value))
    return row.drop_group_id;
  if (const auto id = Strings::ToInt(value)) return *id;
  // An override that isn't a number stops the lookup with an exception instead of quietly falling
  // back to the sheet's group.
  throw std::invalid_argument(fmt::format("\"{}\" is no drop group", value));
}

std::vector<CaulisDropGroup::Info> CaulisDropGroup::GetInfoList(int caulis_drop_group_id) const {
  std::vector<Info> rows = RowsWith(_info, &Info::caulis_drop_group_id, caulis_drop_group_id);
  // Only the copies are changed. `_info` keeps the sheet's values, so the next call starts from
  // them again and follows whatever overrides are in force by then.
  for (Info& row : rows) row.drop_group_id = GetOverrideDropGroup(row);
  return rows;
}

std::vector<int> CaulisDropGroup::GetDropGroupIds(int caulisDropGroupId) const {
  return ColumnOf(GetInfoList(caulisDropGroupId), &Info::drop_group_id);
}

// Reads `_info` directly, so a list with one group can give another result than the overload for a
// single id while an override is in force.
std::vector<int> CaulisDropGroup::GetDropGroupIds(const std::vector<int>& caulisDropGroupIdList) const {
  const auto isWanted = [&](const Info& row) { return Contains(caulisDropGroupIdList, row.caulis_drop_group_id); };
  return ColumnOf(RowsWhere(_info, isWanted), &Info::drop_group_id);
}

// ---- items

CaulisDropItemTable::CaulisDropItemTable(const Sheet& sheet) {
  for (const Row& row : sheet.LenientRows(1))
    _info.push_back({.id = row[0],
                     .drop_group_id = row[2],
                     .reward_type = row[3],
                     .item_id = row[4],
                     .character_card_id = row[5],
                     .mission_character_id = row[6],
                     .background_id = row[7],
                     .lottery_rate = row[8],
                     .drop_num_min = row[9],
                     .drop_num_max = row[10]});
}

// A row has a separate column for each kind of reward, and reward_type decides which of them
// counts. A new kind needs its case here, or its id comes out as 0.
int CaulisDropItemTable::Info::GetId() const {
  switch (reward_type) {
    case RewardType::item:
      return item_id;
    case RewardType::partnerKyara:
      return character_card_id;
    case RewardType::missionKyara:
      return mission_character_id;
    case RewardType::background:
      return background_id;
    default:
      return 0;
  }
}

const CaulisDropItemTable::Info& CaulisDropItemTable::GetInfo(int id) const { return FirstWith(_info, &Info::id, id); }

// Shared by the two list lookups below. It tests each row once, so a group that occurs twice in
// `groups` doesn't repeat its rows.
static std::vector<CaulisDropItemTable::Info> RowsInGroups(const std::vector<CaulisDropItemTable::Info>& rows,
                                                           const std::vector<int>& groups) {
  return RowsWhere(rows, [&](const auto& row) { return Contains(groups, row.drop_group_id); });
}

// Takes the item_id column whatever the reward_type of the row is; for the id of another kind of
// reward, use GetId on the row.
std::vector<int> CaulisDropItemTable::GetItemIdList(const std::vector<int>& dropGroupIdList) const {
  return ColumnOf(RowsInGroups(_info, dropGroupIdList), &Info::item_id);
}

std::vector<CaulisDropItemTable::Info> CaulisDropItemTable::GetCaulisDropItemInfos(
    const std::vector<int>& drop_group_id_list) const {
  // Sorting puts rows with the same item_id from different groups side by side. They aren't
  // merged: each keeps its own weight and its own range of numbers.
  return SortedBy(RowsInGroups(_info, drop_group_id_list), &Info::item_id);
}

}  // namespace Manager
