/*
 * Loads the tables that settle which disaster the party meets, what beating it brings and which
 * characteristics count against it. A room and a rank lead through CaulisDungeonDisasterTable to a
 * disaster group, CaulisDisasterGroupTable lists that group's candidates with their weights, and
 * CaulisDisasterTable has the values of the one chosen. Separately, CaulisDisasterRankTable leads
 * from an event to characteristic groups, which CaulisCharacteristicGroupTable turns into
 * characteristics. The constructors fill the rows and the other methods just look them up; the
 * draw itself isn't made here.
 */
#include "data/caulis/disaster_tables.h"

#include "core/contains.h"
#include "data/master/catalogue.h"
#include "data/master/lookups.h"

namespace Manager {

static const SheetOf<&MasterTables::caulis_dungeon_disaster> rankRewardSheet(146);
static const SheetOf<&MasterTables::caulis_disaster_group> groupSheet(147);
static const SheetOf<&MasterTables::caulis_disaster> disasterSheet(148);
static const SheetOf<&MasterTables::caulis_disaster_rank> rankSheet(149);
static const SheetOf<&MasterTables::caulis_characteristic_group> characteristicSheet(150);

CaulisDungeonDisasterTable::CaulisDungeonDisasterTable(const Sheet& sheet) {
  // Cells are read by position, so a change to the sheet's columns must be matched here. In the
  // constructors of this file, the argument of LenientRows is also the index of a column that is
  // left out: here 2, between the keys and the values.
  for (const Row& row : sheet.LenientRows(2))
    info.push_back({.dungeon_id = row[0],
                    .rank = row[1],
                    .disaster_group_id = row[3],
                    .drop_min = row[4],
                    .drop_max = row[5],
                    .event_point = row[6],
                    .sympathy_exp = row[7],
                    .sage_league_exp = row[8]});
}

// The pair of room and rank is the key. A row that is found is returned by reference into `info`,
// so the reference must not outlive the table.
const CaulisDungeonDisasterTable::Info& CaulisDungeonDisasterTable::GetInfo(int dungeon_id, int rank) const {
  return OrEmpty(FindRow(info, &Info::dungeon_id, dungeon_id, &Info::rank, rank));
}

CaulisDisasterGroupTable::CaulisDisasterGroupTable(const Sheet& sheet) {
  for (const Row& row : sheet.LenientRows(2))
    info.push_back({.disaster_group_id = row[0], .disaster_id = row[1], .lottery_rate = row[3]});
}

const CaulisDisasterGroupTable::Info& CaulisDisasterGroupTable::GetInfo(int disaster_group_id, int disaster_id) const {
  return OrEmpty(FindRow(info, &Info::disaster_group_id, disaster_group_id, &Info::disaster_id, disaster_id));
}

// Returns copies of the candidates for a draw, with their weights. An unknown group gives an empty
// list, which the caller has to handle before it draws.
std::vector<CaulisDisasterGroupTable::Info> CaulisDisasterGroupTable::GetInfoList(int disaster_group_id) const {
  return RowsWith(info, &Info::disaster_group_id, disaster_group_id);
}

CaulisDisasterTable::CaulisDisasterTable(const Sheet& sheet) {
  for (const Row& row : sheet.LenientRows(1))
    info.push_back({.disaster_id = row[0],
                    .name = row[2],
                    .model_no = row[3],
                    .hp = row[4],
                    .power_min = row[5],
                    .power_max = row[6],
                    .evasion_rate = row[7],
                    .hit_rate = row[8]});
}

const CaulisDisasterTable::Info& CaulisDisasterTable::GetInfo(int disaster_id) const {
  return FirstWith(info, &Info::disaster_id, disaster_id);
}

CaulisDisasterRankTable::CaulisDisasterRankTable(const Sheet& sheet) {
  for (const Row& row : sheet.LenientRows(2))
    info.push_back(
        {.event_id = row[0], .rank = row[1], .characteristic_group_id = row[3], .characteristic_prob = row[4]});
}

// To get the characteristics of an ordeal room instead of a rank, pass its DungeonId as `rank`,
// since both kinds of row share that column.
const CaulisDisasterRankTable::Info& CaulisDisasterRankTable::GetInfo(EventId event_id, int rank) const {
  return OrEmpty(FindRow(info, &Info::event_id, event_id, &Info::rank, rank));
}

std::vector<CaulisDisasterRankTable::Info> CaulisDisasterRankTable::GetInfoList(EventId event_id) const {
  return RowsWith(info, &Info::event_id, event_id);
}

// Takes the rows of the whole event, so the groups for ranks and those for ordeal rooms come back
// together. Use GetInfo where just one of them is meant.
std::vector<int> CaulisDisasterRankTable::GetCharacteristicGroupIds(EventId eventId) const {
  return ColumnOf(GetInfoList(eventId), &Info::characteristic_group_id);
}

CaulisCharacteristicGroupTable::CaulisCharacteristicGroupTable(const Sheet& sheet) {
  for (const Row& row : sheet.LenientRows(2))
    info.push_back({.characteristic_group_id = row[0], .no = row[1], .characteristic_id = row[3]});
}

const CaulisCharacteristicGroupTable::Info& CaulisCharacteristicGroupTable::GetInfo(int characteristicGroupID,
                                                                                    int no) const {
  return OrEmpty(FindRow(info, &Info::characteristic_group_id, characteristicGroupID, &Info::no, no));
}

std::vector<CaulisCharacteristicGroupTable::Info> CaulisCharacteristicGroupTable::GetInfo(
    int characteristicGroupID) const {
  return RowsWith(info, &Info::characteristic_group_id, characteristicGroupID);
}

std::vector<CharacteristicId> CaulisCharacteristicGroupTable::GetCharacteristicIds(
    const std::vector<int>& characteristicGroupID) const {
  // Filters the table's rows instead of looking up one group after another. A group that is listed
  // twice therefore doesn't bring its rows twice, and an empty list matches nothing.
  const auto isWanted = [&](const Info& row) { return Contains(characteristicGroupID, row.characteristic_group_id); };
  return ColumnOf(RowsWhere(info, isWanted), &Info::characteristic_id);
}

}  // namespace Manager
