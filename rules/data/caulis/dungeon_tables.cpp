/*
 * Loads the tables that describe the ordeal rooms, their maps and what can happen in them. A
 * dungeon's map_group_id leads through CaulisDungeonMapGroupTable to candidate maps with weights,
 * and CaulisDungeonMap holds the rooms of such a map by phase and space. A dungeon's key_rate_ids
 * select rows of CaulisDungeonKeyRateTable, while skills are found by dungeon, and beast
 * interactions and special item limits by event. The tables are filled by their constructors and
 * then only read; lookups of a single row return a reference into the table, except for
 * CaulisDungeonMap, which returns a copy.
 */
#include "data/caulis/dungeon_tables.h"

#include "core/contains.h"
#include "data/master/catalogue.h"
#include "data/master/lookups.h"

namespace Manager {

static const SheetOf<&MasterTables::caulisDungeonData> caulisDungeonSheet(137);
static const SheetOf<&MasterTables::caulis_dungeon_key_rate> rateSheet(138);
static const SheetOf<&MasterTables::caulis_dungeon_map> mapSheet(139);
static const SheetOf<&MasterTables::caulis_dungeon_quest> questSheet(140);
static const SheetOf<&MasterTables::caulis_dungeon_map_group> mapGroupSheet(141);
static const SheetOf<&MasterTables::caulis_quest_skill> skillSheet(142);
static const SheetOf<&MasterTables::caulis_quest_beast_interaction> interactionSheet(144);
static const SheetOf<&MasterTables::caulis_special_drop_item_limit> limitSheet(145);

// ---- dungeons

CaulisDungeonData::CaulisDungeonData(const Sheet& sheet) {
  // The cells are matched to members by position, and column 1 isn't read. The last column holds a
  // list, the ids of the key rates that this dungeon offers, and is the one cell here that goes
  // through Strict and NotEmpty.
  for (const Row& row : sheet.LenientRows(1))
    info.push_back({.dungeon_id = row[0],
                    .name = row[2],
                    .key_cost = row[3],
                    .key_dungeon = row[4],
                    .key_clear_count = row[5],
                    .map_group_id = row[6],
                    .event_point = row[7],
                    .sympathy_exp = row[8],
                    .sage_league_exp = row[9],
                    .clear_count_limit_per_day = row[10],
                    .special_drop_prob = row[11],
                    .trap_damage_min = row[12],
                    .trap_damage_max = row[13],
                    .floor_count = row[14],
                    .recommend_min_param = row[15],
                    .boss_disaster_id = row[16],
                    .key_rate_ids = row[17].Strict().NotEmpty()});
}

const CaulisDungeonData::Info& CaulisDungeonData::GetInfo(DungeonId dungeonId) const {
  return FirstWith(info, &Info::dungeon_id, dungeonId);
}

// Finds the first dungeon with a daily limit, or null if there is none. Further dungeons with a
// limit are passed over, so the two methods below assume that one is enough. The vector is taken
// by reference because the pointer must point into the caller's own rows.
static const CaulisDungeonData::Info* FindDaily(const std::vector<CaulisDungeonData::Info>& dungeons) {
  return FindRowWhere(dungeons, [](const auto& dungeon) { return dungeon.clear_count_limit_per_day != 0; });
}

const CaulisDungeonData::Info& CaulisDungeonData::GetDailyInfo() const { return OrEmpty(FindDaily(info)); }

int CaulisDungeonData::GetDailyIndex() const {
  const Info* daily = FindDaily(info);
  // The distance from the start of the vector is the row's index: 2 for the third dungeon. Without
  // a daily dungeon the result is 0 too, the same as for a daily dungeon in the first row.
  return daily ? int(daily - info.data()) : 0;
}

CaulisDungeonKeyRateTable::CaulisDungeonKeyRateTable(const Sheet& sheet) {
  for (const Row& row : sheet.LenientRows(1))
    info.push_back({.id = row[0], .key_rate = row[2], .timed_open_flag = row[3]});
}

const CaulisDungeonKeyRateTable::Info& CaulisDungeonKeyRateTable::GetInfo(int id) const {
  return FirstWith(info, &Info::id, id);
}

std::vector<CaulisDungeonKeyRateTable::Info> CaulisDungeonKeyRateTable::GetInfo(
    const std::vector<int>& keyRateIds) const {
  // The result is ordered by key_rate and not by the order of the ids: if id 3 has rate 1 and id 1
  // has rate 5, the ids {1, 3} give the row of id 3 first. OpenKeyRates relies on this order. Ids
  // without a row are left out.
  return SortedBy(RowsWhere(info, [&](const Info& rate) { return Contains(keyRateIds, rate.id); }), &Info::key_rate);
}

// ---- maps

CaulisDungeonMap::CaulisDungeonMap(const Sheet& sheet) {
  // Map, phase and space together identify a room, so the values start at column 4, after a column
  // that isn't read.
  for (const Row& row : sheet.LenientRows(3))
    info.push_back({.map_id = row[0],
                    .phase_id = row[1],
                    .space_no = row[2],
                    .quest_type = row[4],
                    .boss_flag = row[5],
                    .disaster_ranks = row[6]});
}

// Returns the rooms of all phases in one flat list; phase_id and space_no tell where each belongs.
// An unknown map gives an empty list.
std::vector<CaulisDungeonMap::Info> CaulisDungeonMap::GetMap(MapId map_id) const {
  return RowsWith(info, &Info::map_id, map_id);
}

CaulisDungeonMap::Info CaulisDungeonMap::GetInfo(MapId map_id, int phase_id, int space_no) const {
  const Info* room = FindRow(info, &Info::map_id, map_id, &Info::phase_id, phase_id, &Info::space_no, space_no);
  // A place without a room still gets a row that carries the map, phase and space asked for, with
  // the other members at their defaults. This is why the method returns a copy: such a row isn't
  // in the table.
  return room ? *room : Info{.map_id = map_id, .phase_id = phase_id, .space_no = space_no};
}

CaulisDungeonQuestTable::CaulisDungeonQuestTable(const Sheet& sheet) {
  for (const Row& row : sheet.LenientRows(1)) info.push_back({.id = row[0], .name = row[2], .icon = row[3]});
}

const CaulisDungeonQuestTable::Info& CaulisDungeonQuestTable::GetInfo(int id) const {
  return FirstWith(info, &Info::id, id);
}

CaulisDungeonMapGroupTable::CaulisDungeonMapGroupTable(const Sheet& sheet) {
  for (const Row& row : sheet.LenientRows(2))
    info.push_back({.map_group_id = row[0], .map_id = row[1], .lottery_rate = row[3]});
}

const CaulisDungeonMapGroupTable::Info& CaulisDungeonMapGroupTable::GetInfo(int map_group_id, int map_id) const {
  return OrEmpty(FindRow(info, &Info::map_group_id, map_group_id, &Info::map_id, map_id));
}

// Lists the maps that a run can get, each with its weight. A map may belong to several groups with
// different weights, which is why GetInfo above needs both ids.
std::vector<CaulisDungeonMapGroupTable::Info> CaulisDungeonMapGroupTable::GetInfoList(int map_group_id) const {
  return RowsWith(info, &Info::map_group_id, map_group_id);
}

// ---- what rooms give

CaulisQuestSkillTable::CaulisQuestSkillTable(const Sheet& sheet) {
  for (const Row& row : sheet.LenientRows(2)) info.push_back({.dungeon_id = row[0], .type = row[1], .value = row[3]});
}

// A skill's value is set per dungeon, so the type alone doesn't identify a row. A dungeon without
// this skill gives an empty row, not an error.
const CaulisQuestSkillTable::Info& CaulisQuestSkillTable::GetInfo(DungeonId dungeon_id, CaulisSkillType type) const {
  return OrEmpty(FindRow(info, &Info::dungeon_id, dungeon_id, &Info::type, type));
}

CaulisQuestBeastInteractionTable::CaulisQuestBeastInteractionTable(const Sheet& sheet) {
  for (const Row& row : sheet.LenientRows(2))
    info.push_back({.event_id = row[0],
                    .no = row[1],
                    .sympathy_exp = row[3],
                    .drop_prob = row[4],
                    .lottery_rate = row[5],
                    .text = row[6]});
}

// `no` counts within an event, so the event is part of the key. With it, the row that a run's log
// names in beast_interaction_no can be found again.
const CaulisQuestBeastInteractionTable::Info& CaulisQuestBeastInteractionTable::GetInfo(EventId event_id,
                                                                                        int no) const {
  return OrEmpty(FindRow(info, &Info::event_id, event_id, &Info::no, no));
}

std::vector<CaulisQuestBeastInteractionTable::Info> CaulisQuestBeastInteractionTable::GetInfoList(
    EventId event_id) const {
  return RowsWith(info, &Info::event_id, event_id);
}

CaulisSpeciapDropItemLimitTable::CaulisSpeciapDropItemLimitTable(const Sheet& sheet) {
  for (const Row& row : sheet.LenientRows(2))
    info.push_back({.event_id = row[0], .no = row[1], .type = row[3], .item_id = row[4], .drop_limit_num = row[5]});
}

const CaulisSpeciapDropItemLimitTable::Info& CaulisSpeciapDropItemLimitTable::GetInfo(EventId event_id, int no) const {
  return OrEmpty(FindRow(info, &Info::event_id, event_id, &Info::no, no));
}

// The rows are numbered by `no` and not by item, so to find the limit of an item, search this list
// for its item_id.
std::vector<CaulisSpeciapDropItemLimitTable::Info> CaulisSpeciapDropItemLimitTable::GetInfoList(
    EventId event_id) const {
  return RowsWith(info, &Info::event_id, event_id);
}

}  // namespace Manager
