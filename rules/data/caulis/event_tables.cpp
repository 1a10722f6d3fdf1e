/*
 * Turns the event's sheets into typed rows and answers lookups on them. Constants, event data and
 * talks become maps keyed by the first column, while bonuses, their values and tasks stay lists,
 * because one id can stand on several rows there. A bonus takes two steps: GetCardEffectValueId
 * finds a key for the card and event, and GetPercent turns that key and the limit breaks into per
 * cent. A miss in the lists gives 0, null, or an empty row or list, whereas GetInfo on event data
 * or talks throws.
 */
#include "data/caulis/event_tables.h"

#include "data/events/event_bonuses.h"
#include "data/master/catalogue.h"
#include "data/master/lookups.h"

namespace Manager {

static const SheetOf<&MasterTables::caulisEventEffective> bonusSheet(131);
static const SheetOf<&MasterTables::caulisEventEffectValue> bonusValueSheet(132);
static const SheetOf<&MasterTables::caulisGlobalTable> constantSheet(133);
static const SheetOf<&MasterTables::caulisEventDataTable> eventSheet(134);
static const SheetOf<&MasterTables::caulisTaskTable> taskSheet(135);
static const SheetOf<&MasterTables::caulisMiniTalkTable> talkSheet(136);

CaulisGlobalTable::CaulisGlobalTable(const Sheet& sheet) {
  for (const Row& row : sheet.EnabledRows()) AddOnce(dict, row[0], row[3]);
}

CaulisEventDataTable::CaulisEventDataTable(const Sheet& sheet) {
  // The fields must stay in the order in which the struct declares them, as C++ demands of
  // designated initializers, so a new column is added at its field's place.
  for (const Row& row : sheet.EnabledRows())
    AddOnce(dict, row[0],
            {.event_id = row[0],
             .character_id = row[2],
             .beast_id = row[3],
             .caulis_key_id = row[4],
             .prologue_id = row[5],
             .epilogue_ids = row[6].NotEmpty(),
             .epilogue_window_end = row[7],
             .event_characteristic_id = row[8],
             .caulis_drop_group_id_dungeon = row[9],
             .caulis_drop_group_id_explore = row[10],
             .caulis_drop_group_id_beast_interaction = row[11],
             .beast_interaction_mission_character_id = row[12],
             .key_rate_open_time = row[13]});
}

// ---- bonuses

CaulisEventEffective::CaulisEventEffective(const Sheet& sheet) {
  // The argument is the one column that no field reads: 1 here, but 2 in the sheets whose rows
  // need columns 0 and 1 together as their key.
  for (const Row& row : sheet.LenientRows(1))
    infos.push_back({.event_id = row[0],
                     .key_id = row[2],
                     .type = row[3],
                     .effect_type = row[4],
                     .effect_key = row[5],
                     .effect_id = row[6],
                     .effect_value_id = row[7]});
}

std::vector<CaulisEventEffective::Info> CaulisEventEffective::GetInfo(EventId event_id, int key_id,
                                                                      EventEffectiveType type, int effect_type) const {
  return RowsWith(infos, &Info::event_id, event_id, &Info::key_id, key_id, &Info::type, type, &Info::effect_type,
                  effect_type);
}

std::vector<CaulisEventEffective::Info> CaulisEventEffective::GetInfos(EventId event_id) const {
  return RowsWith(infos, &Info::event_id, event_id);
}

std::vector<EventId> CaulisEventEffective::GetEventIds(int key_id, EventEffectiveType type) const {
  return ColumnOf(RowsWith(infos, &Info::key_id, key_id, &Info::type, type), &Info::event_id);
}

int CaulisEventEffective::GetCardEffectValueId(int key_id, EventEffectiveType type, EventId event_id) const {
  const auto rows = RowsWith(infos, &Info::key_id, key_id, &Info::type, type, &Info::event_id, event_id);
  // If several rows match, the last one counts. 0 stands for no bonus, so it can't serve as the
  // key of a real value.
  return rows.empty() ? 0 : rows.back().effect_value_id;
}

CaulisEventEffectValue::CaulisEventEffectValue(const Sheet& sheet) {
  for (const Row& row : sheet.LenientRows(2))
    infos.push_back({.effect_value_id = row[0], .limit_break_count = row[1], .value = row[3]});
}

std::vector<CaulisEventEffectValue::Info> CaulisEventEffectValue::GetInfo(int effect_value_id,
                                                                          int limit_break_count) const {
  return RowsWith(infos, &Info::effect_value_id, effect_value_id, &Info::limit_break_count, limit_break_count);
}

float CaulisEventEffectValue::GetPercent(int effect_value_id, int limit_break_count) const {
  // The count has to match exactly: a limit break count without its own row gives 0, not the value
  // of the next lower count.
  const auto rows = GetInfo(effect_value_id, limit_break_count);
  // The conversion to float comes before the division, which keeps the fraction: a value of 1250
  // gives 12.5, not 12. Here the first matching row counts.
  return rows.empty() ? 0 : float(rows.front().value) / 100;
}

// ---- tasks and talks

CaulisTaskTable::CaulisTaskTable(const Sheet& sheet) {
  for (const Row& row : sheet.LenientRows(2))
    info.push_back({.ID = row[0],
                    .no = row[1],
                    .title = row[3],
                    .description = row[4],
                    .tab = row[5],
                    .type = row[6],
                    .value_1 = row[7],
                    .value_2 = row[8],
                    .num = row[9],
                    .reward_group_id = row[10],
                    .caulis_scenario_id = row[11],
                    .event_id = row[12]});
}

const CaulisTaskTable::Info* CaulisTaskTable::GetInfoWithScenarioId(EventId event_id, int scenario_id) const {
  // Without this check, a search for none would match tasks that belong to no event.
  if (event_id == EventId::none) return nullptr;
  return FindRow(info, &Info::event_id, event_id, &Info::caulis_scenario_id, scenario_id);
}

// The steps of a task share its ID, so this takes the first row with it, whatever its no. Use
// GetInfoByIdAndNo for a certain step.
const CaulisTaskTable::Info& CaulisTaskTable::GetInfo(int id) const { return FirstWith(info, &Info::ID, id); }

const CaulisTaskTable::Info& CaulisTaskTable::GetInfoByIdAndNo(int id, int no) const {
  return OrEmpty(FindRow(info, &Info::ID, id, &Info::no, no));
}

std::vector<CaulisTaskTable::Info> CaulisTaskTable::GetInfosByEventId(EventId event_id) const {
  return RowsWith(info, &Info::event_id, event_id);
}

CaulisMiniTalkTable::CaulisMiniTalkTable(const Sheet& sheet) {
  for (const Row& row : sheet.EnabledRows())
    AddOnce(dict, row[0],
            {.Id = row[0],
             .sub_title = row[2],
             .event_id = row[3],
             .sympathy_stage = row[4],
             .unlock_key_count = row[5],
             .key_open_date = row[6].Optional()});
}

int CaulisMiniTalkTable::GetIdBySympathyStage(EventId event_id, int stage) const {
  using Info = CaulisMiniTalkInfo;
  // Without a match, OrEmpty supplies an empty row, whose Id of 0 becomes the result.
  return OrEmpty(FindRow(dict, &Info::event_id, event_id, &Info::sympathy_stage, stage)).Id;
}

std::vector<CaulisMiniTalkInfo> CaulisMiniTalkTable::GetInfoList(EventId event_id) const {
  return RowsWith(dict, &CaulisMiniTalkInfo::event_id, event_id);
}

// Looks at the date only; unlock_key_count has to be compared with the player's keys separately.
// An unknown id throws, so check Has first if the id may be missing.
bool CaulisMiniTalkTable::IsKeyOpen(int id) const { return HasPassed(GetInfo(id).key_open_date); }

}  // namespace Manager
