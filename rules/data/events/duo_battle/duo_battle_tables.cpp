/*
 * Loads the duo battle's sheets into vectors and answers lookups by searching them from the front.
 * Where a sheet repeats a key, some tables keep the first row, some drop only rows that are equal
 * in every field, and the titles keep everything. A miss also differs by table: cost rates and
 * constants throw, others return null or an empty row. The level methods build on each other and
 * need the sheet's ascending order, and a dialogue is found by first choosing a set with
 * GetDialogueSetId and then passing it to GetDialogueData for each stage.
 */
#include "data/events/duo_battle/duo_battle_tables.h"

#include <set>

#include "core/random.h"
#include "data/master/catalogue.h"
#include "data/master/lookups.h"

namespace Manager {

static const SheetOf<&MasterTables::devereruCostRateTable> rateSheet(171);
static const SheetOf<&MasterTables::devereruDataTable> eventSheet(172);
static const SheetOf<&MasterTables::devereruDuoLevelTable> levelSheet(173);
static const SheetOf<&MasterTables::devereruGameStageTable> stageSheet(174);
static const SheetOf<&MasterTables::devereruGlobalTable> constantSheet(175);
static const SheetOf<&MasterTables::devereruDuoDialogueTable> lineSheet(176);
static const SheetOf<&MasterTables::devereruHelpTable> helpSheet(177);
static const SheetOf<&MasterTables::devereruDuoDialogueTitleTable> titleSheet(231);
static const SheetOf<&MasterTables::multipleReplayDevereruCostRateTable> replayRateSheet(243);
static const SheetOf<&MasterTables::multipleReplayDevereruDataTable> replayEventSheet(244);
static const SheetOf<&MasterTables::multipleReplayDevereruDuoLevelTable> replayLevelSheet(245);
static const SheetOf<&MasterTables::multipleReplayDevereruGameStageTable> replayStageSheet(246);

// The first row of a key wins.
template <class Info, class Key>
static void AddFirst(std::vector<Info>& rows, Key Info::* key, std::type_identity_t<Info> row) {
  // If id 3 comes first with rate 2 and again with rate 5, rate 2 stays. Each call searches all
  // rows kept so far, which suits short sheets.
  if (!FindRow(rows, key, row.*key)) rows.push_back(std::move(row));
}

// ---- events and their costs

DevereruCostRateTable::DevereruCostRateTable(const Sheet& sheet) {
  for (const Row& row : sheet.Rows())
    AddFirst(infos, &Info::id, {.id = row[0], .cost_rate = row[1], .timed_open_flag = row[2].Optional()});
}

const DevereruCostRateTableInfo& DevereruCostRateTable::GetInfo(int id) const {
  return RequiredRow(infos, &Info::id, id, "CostRateTable");
}

DevereruDataTable::DevereruDataTable(const Sheet& sheet) {
  for (const Row& row : sheet.Rows())
    AddFirst(infos, &Info::id,
             {.id = row[0],
              .cost_item_id = row[1],
              .cost_rate_open_time = row[2].Optional(),
              .mission_character_id_1 = row[3],
              .mission_character_id_2 = row[4],
              .background_image_1 = row[5],
              .background_image_2 = row[6],
              .background_image_3 = row[7]});
}

const DevereruDataTable::Info& DevereruDataTable::GetEventInfo(EventId id) const {
  return FirstWith(infos, &Info::id, id);
}

MultipleReplayDevereruDataTable::MultipleReplayDevereruDataTable(const Sheet& sheet) {
  for (const Row& row : sheet.Rows()) AddFirst(infos, &Info::id, {.id = row[0], .cost_item_id = row[1]});
}

const MultipleReplayDevereruDataTableInfo* MultipleReplayDevereruDataTable::GetEventInfo(
    MultipleReplayEventId id) const {
  // Null keeps a replay without a row apart from a row whose item id is 0.
  return FindRow(infos, &Info::id, id);
}

DevereruGlobalTable::DevereruGlobalTable(const Sheet& sheet) {
  for (const Row& row : sheet.Rows()) AddFirst(infos, &Info::id, {.id = row[0], .name = row[1], .value = row[2]});
}

const DevereruGlobalTableInfo& DevereruGlobalTable::GetInfo(int id) const {
  return RequiredRow(infos, &Info::id, id, "GlobalTable");
}

// ---- levels and stages

DevereruDuoLevelTable::DevereruDuoLevelTable(const Sheet& sheet) {
  // Nothing is sorted here: GetLevelInfo and IsMaxLevel take the last row for the highest level.
  for (const Row& row : sheet.Rows())
    AddFirst(
        infos, &Info::level,
        {.level = row[0], .reward_event_point_num = row[1], .sum_duo_exp = row[2], .duo_dialogue_group_id = row[3]});
}

const DevereruDuoLevelTableInfo* DevereruDuoLevelTable::GetInfo(int level) const {
  return FindRow(infos, &Info::level, level);
}

const DevereruDuoLevelTableInfo* DevereruDuoLevelTable::GetLevelInfo(int currentExp) const {
  // Finds the first level that is still out of reach and steps back by one. With levels 1, 2, 3
  // beginning at 0, 100, 250, an experience of 100 finds level 3 and returns level 2. Below the
  // first level the step back finds no row and gives null. The level numbers must be consecutive,
  // since a gap would give null too.
  if (const Info* next = FindRowWhere(infos, [&](const Info& level) { return level.sum_duo_exp > currentExp; }))
    return GetInfo(next->level - 1);
  // No level lies above this experience, so the last one is reached; 250 or more gives level 3 in
  // the example.
  return infos.empty() ? nullptr : &infos.back();
}

int DevereruDuoLevelTable::GetNextExpDifference(const Info& levelInfo) const {
  const Info* next = GetInfo(levelInfo.level + 1);
  // This is the full width of the level, not what the player still lacks: from 100 to 250 it is
  // 150, whatever the current experience.
  return next ? next->sum_duo_exp - levelInfo.sum_duo_exp : 0;
}

int DevereruDuoLevelTable::GetDuoDialogueGroupId(int level) const {
  return OrEmpty(GetInfo(level)).duo_dialogue_group_id;
}

int DevereruDuoLevelTable::GetDuoDialogueGroupIdNeedMinLevel(int duoDialogueGroupId) const {
  // The first match is the lowest level because the rows ascend. If levels 1 and 2 both have group
  // 7, the result is 1.
  return FirstWith(infos, &Info::duo_dialogue_group_id, duoDialogueGroupId).level;
}

DevereruGameStageTable::DevereruGameStageTable(const Sheet& sheet) {
  // Whole rows are compared, so two different rows for one stage would both be kept, and GetInfo
  // would return the first.
  for (const Row& row : sheet.Rows())
    AddIfMissing(infos, {.stage_id = row[0],
                         .duo_exp_base = row[1],
                         .exp_rate_failure = row[2],
                         .exp_rate_success = row[3],
                         .exp_rate_great_success = row[4],
                         .bar_speed = row[5]});
}

const DevereruGameStageTable::Info& DevereruGameStageTable::GetInfo(int stageId) const {
  return FirstWith(infos, &Info::stage_id, stageId);
}

// ---- dialogues

DevereruDuoDialogueTable::DevereruDuoDialogueTable(const Sheet& sheet) : isRead(true) {
  std::set<Info> seen;  // the sheet is long
  for (const Row& row : sheet.Rows()) {
    Info line{.id = row[0],
              .duo_dialogue_group_id = row[1],
              .dialogue_set_group = row[2],
              .devereru_game_stage = row[3],
              .no = row[4],
              .character_id = row[5],
              .text = row[6]};
    // insert copies the line into the set, so it can still be moved into infos afterwards. The set
    // only detects repeats; infos keeps the order of the sheet.
    if (seen.insert(line).second) infos.push_back(std::move(line));
  }
}

int DevereruDuoDialogueTable::GetDialogueSetId(EventId id, int groupId) const {
  std::vector<int> sets;
  for (const Info& line : infos)
    if (line.id == id && line.duo_dialogue_group_id == groupId) AddIfMissing(sets, line.dialogue_set_group);
  // The upper bound has to be exclusive, as sets.size() is not a valid index. The check for an
  // empty list comes first, because there would be nothing to draw from.
  return sets.empty() ? 0 : sets[size_t(Random::Shared().Int(0, int(sets.size())))];
}

std::vector<DevereruDuoDialogueTable::Info> DevereruDuoDialogueTable::GetDialogueData(EventId id, int groupId,
                                                                                      int setId, int stageId) const {
  // Only a default-constructed table has isRead unset. A loaded table without matching lines
  // returns an empty list instead.
  if (!isRead)
    return {{.no = 1, .character_id = 5, .text = "は？"},
            {.no = 1, .character_id = 17, .text = "あ？"},
            {.no = 2, .character_id = 5, .text = "お？"}};
  // All four ids must match; the lines are then put in the order of no, which need not be that of
  // the sheet.
  return SortedBy(RowsWith(infos, &Info::id, id, &Info::duo_dialogue_group_id, groupId, &Info::dialogue_set_group,
                           setId, &Info::devereru_game_stage, stageId),
                  &Info::no);
}

DevereruDuoDialogueTitleTable::DevereruDuoDialogueTitleTable(const Sheet& sheet) {
  // Repeated ids are not filtered here; GetInfo returns the first.
  for (const Row& row : sheet.EnabledRows())
    infos.push_back({.id = row[0],
                     .event_id = row[2],
                     .duo_dialogue_group_id = row[3],
                     .dialogue_set_group = row[4],
                     .title_text = row[5],
                     .unlock_key_count = row[6],
                     .key_open_date = row[7].Optional()});
}

const DevereruDuoDialogueTitleTable::Info* DevereruDuoDialogueTitleTable::GetInfo(int id) const {
  return FindRow(infos, &Info::id, id);
}

std::vector<DevereruDuoDialogueTitleTable::Info> DevereruDuoDialogueTitleTable::GetInfoList(EventId eventId) const {
  return RowsWith(infos, &Info::event_id, eventId);
}

// An unknown id gives the zero EventId of an empty row.
EventId DevereruDuoDialogueTitleTable::GetEventId(int id) const { return OrEmpty(GetInfo(id)).event_id; }

bool DevereruDuoDialogueTitleTable::CanUseUnlockItem(EventId eventId) const {
  // Only Min is ruled out and the present time is not considered, so a date in the future counts
  // as well.
  return FindRowWhere(
      infos, [&](const Info& title) { return title.event_id == eventId && title.key_open_date != DateTime::Min; });
}

bool DevereruDuoDialogueTitleTable::IsAfterKeyOpenDate(int id) const {
  return HasPassed(OrEmpty(GetInfo(id)).key_open_date);
}

// ---- help

DevereruHelpTable::DevereruHelpTable(const Sheet& sheet) {
  for (const Row& row : sheet.EnabledRows())
    AddIfMissing(infos, {.id = row[0], .no = row[2], .image_name = row[3], .help_kyousei = !row[4].IsEmpty()});
}

}  // namespace Manager
