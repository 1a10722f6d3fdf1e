/*
 * Turns the sheets of the old event dungeons into lookup tables. Each constructor walks the
 * enabled rows and copies cells by column number, so a change in a sheet's column order must be
 * matched here. Rewards and dungeons are grouped by event, and their lookups search within one
 * event's list, while the other tables hold one entry for each id. The lookups return references
 * into the tables, so a result must not outlive its table.
 */
#include "data/caulis/old_dungeon_tables.h"

#include "data/master/catalogue.h"
#include "data/master/lookups.h"

namespace Manager {

static const SheetOf<&MasterTables::dungeonGlobal> oldConstantSheet(118);
static const SheetOf<&MasterTables::dungeonSpaceTable> buffSheet(119);
static const SheetOf<&MasterTables::dungeonRewardTable> oldRewardSheet(120);
static const SheetOf<&MasterTables::eventDungeonTable> oldDungeonSheet(121);
static const SheetOf<&MasterTables::dungeonEnemyTable> enemySheet(122);
static const SheetOf<&MasterTables::dungeonEffectType> effectSheet(123);

DungeonGlobal::DungeonGlobal(const Sheet& sheet) {
  // A later row with the same id replaces the earlier one.
  for (const Row& row : sheet.EnabledRows()) dic[row[0]] = row[3];
}

DungeonSpace::DungeonSpace(const Sheet& sheet) {
  // The division is between whole numbers and drops the remainder: a cell of 1250 gives 12, and a
  // cell of 50 gives 0.
  for (const Row& row : sheet.EnabledRows())
    dic[row[0]] = {.roomType = row[3], .effectType = row[4], .buffValue = row[5].As<int>() / 100};
}

DungeonReward::DungeonReward(const Sheet& sheet) {
  // The key is the event in column 7, not the reward's own id, so one event collects many rows in
  // the order of the sheet.
  for (const Row& row : sheet.EnabledRows())
    dic[row[7]].push_back(
        {.id = row[0], .title = row[2], .type = row[3], .value = row[4], .num = row[5], .reward_group_id = row[6]});
}

EventDungeon::EventDungeon(const Sheet& sheet) {
  for (const Row& row : sheet.EnabledRows())
    dic[row[0]].push_back({.id = row[2],
                           .name = row[3],
                           .challenge_item_id = row[4],
                           .challenge_item_num = row[5],
                           .key_dungeon = row[6].Optional(),
                           .key_clear_count = row[7].Optional(),
                           .key_mission_chara_id = row[8].Optional(),
                           .prologue_scenario_id = row[11].Optional(),
                           .epilogue_scenario_id = row[12].Optional()});
}

// The id is compared only with rewards of the given event; the same id under another event is not
// found.
const DungeonReward::Info& DungeonReward::GetInfo(EventId event, int id) const {
  return FirstWith(GetEventInfos(event), &Info::id, id);
}

const EventDungeon::Info& EventDungeon::GetInfo(EventId eventId, DungeonId dungeonId) const {
  return FirstWith(GetInfoList(eventId), &Info::id, dungeonId);
}

// If several dungeons of the event share the scenario, the first in the sheet's order gives the
// name.
const std::string& EventDungeon::GetPrologueLevelName(EventId id, int scenarioId) const {
  return FirstWith(GetInfoList(id), &Info::prologue_scenario_id, scenarioId).name;
}

const std::string& EventDungeon::GetEpilogueLevelName(EventId id, int scenarioId) const {
  return FirstWith(GetInfoList(id), &Info::epilogue_scenario_id, scenarioId).name;
}

DungeonEnemy::DungeonEnemy(const Sheet& sheet) {
  // An id without a row gets the defaults of Info: an empty name and model 1.
  for (const Row& row : sheet.EnabledRows()) dic[row[0]] = {.name = row[2], .model_no = row[3]};
}

DungeonEffectType::DungeonEffectType(const Sheet& sheet) {
  // The key is in column 2 here, not in column 0.
  for (const Row& row : sheet.EnabledRows()) dic[row[2]] = std::string(row[3]);
}

}  // namespace Manager
