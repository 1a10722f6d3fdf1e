/*
 * Builds the main story's tables from master sheets and answers lookups in them. Chapters are
 * grouped by part and scenarios by chapter, both in sheet order, and some answers rest on that
 * order: a chapter's place in its part, and the scenario whose start opens a chapter. Scenarios
 * are kept twice, by id and within their chapter; finding the next scenario starts from the first
 * view and searches the second. Opening times are compared with the server's clock, and a
 * scenario's rank can be overridden after loading.
 */
#include "data/stories/main_story_tables.h"

#include "core/text.h"
#include "data/master/catalogue.h"
#include "data/master/override_table.h"
#include "data/master/rows.h"
#include "data/master/server_now.h"
#include "data/master/surroundings.h"

namespace Manager::StorySelectData {

static const SheetOf<&MasterTables::scenario_select_bg_table> backgroundSheet(17);
static const SheetOf<&MasterTables::main_scenario_chapter_table> mainChapterSheet(18);
static const SheetOf<&MasterTables::main_scenario_table> scenarioSheet(19);
static const SheetOf<&MasterTables::main_scenario_key_exp_Table> keyExpSheet(101);
static const SheetOf<&MasterTables::main_scenario_share_reward_table> shareSheet(130);

using Chapter = MainScenarioChapterTable::MainScenarioChapter;
using Scenario = MainScenarioTable::Info;

// ---- chapters

MainScenarioChapterTable::MainScenarioChapterTable(const Sheet& sheet) {
  for (const Row& row : sheet.EnabledRows()) {
    // A row without a part belongs to part 1. Parts are float keys, so a lookup needs exactly the
    // same value, such as 1.5f.
    const float part = row[4].Or(1.f);
    main_scenario_chapter_dictionary[part].push_back(
        {.id = row[0], .title = row[2], .sub_title = row[3], .part_id = part, .final_flag = row[5].Optional()});
  }
}

const std::vector<Chapter>& MainScenarioChapterTable::GetScenarioPartChapterList(float part_id) const {
  // find is needed because operator[] would insert a missing part, which a const map doesn't
  // allow.
  const auto part = main_scenario_chapter_dictionary.find(part_id);
  return OrEmpty(part == main_scenario_chapter_dictionary.end() ? nullptr : &part->second);
}

// A chapter of another part counts as a miss here; the overload without a part searches them all.
const Chapter& MainScenarioChapterTable::GetSingleScenarioChapter(float part_id, MainScenarioChapterId id) const {
  return OrEmpty(FindRow(GetScenarioPartChapterList(part_id), &Chapter::id, id));
}

const Chapter& MainScenarioChapterTable::GetSingleScenarioChapter(MainScenarioChapterId id) const {
  return OrEmpty(Find(id));
}

const Chapter* MainScenarioChapterTable::Find(MainScenarioChapterId id) const {
  // The map runs through the parts in ascending order, so an id that occurs in two parts gives the
  // chapter of the lower one.
  for (const auto& [part, chapters] : main_scenario_chapter_dictionary)
    if (const Chapter* chapter = FindRow(chapters, &Chapter::id, id)) return chapter;
  return nullptr;
}

int MainScenarioChapterTable::GetSeasonChapterId(float partId, int chapterId) const {
  const Chapters& chapters = GetScenarioPartChapterList(partId);
  const Chapter* chapter = FindRow(chapters, &Chapter::id, MainScenarioChapterId(chapterId));
  // The row found lies in the vector itself, so its distance from the start is its index: the
  // third chapter has index 2 and gets place 3. A caller can't tell a missing chapter from the
  // first one, as both give 1.
  return chapter ? int(chapter - chapters.data()) + 1 : 1;
}

// ---- scenarios

MainScenarioTable::MainScenarioTable(const Sheet& sheet) {
  for (const Row& row : sheet.EnabledRows()) {
    const Info info{.id = row[0],
                    .num = row[2],
                    .title = row[3],
                    .chapterId = row[4],
                    .keyRank = row[5],
                    .endMovieName = row[10].Optional(),
                    .rewardGroupid = row[6],
                    .start_time = row[7].Optional(),
                    .key_exp_id = row[9].Optional()};
    // Only an id that is new to all_info also goes into its chapter, so both views hold the same
    // scenarios.
    if (all_info.Add(info.id, info)) chapters[info.chapterId].push_back(info);
  }
}

int Scenario::key_rank() const {
  std::string value;
  Overrides().TryOverrideValue("main_scenario", {id}, "key_rank", value);
  // The sheet's rank stands when the text doesn't convert to a number. That also covers a scenario
  // without an override, since the result of the call above isn't checked.
  return Strings::ToInt(value).value_or(keyRank);
}

std::string MainScenarioTable::GetSingleScenarioScriptName(int id) const {
  const Info* info = all_info.Find(id);
  // Number 5 of chapter 3 gives "scenario_main_3-5"; an unknown id gives an empty name.
  return info ? fmt::format("scenario_main_{}-{}", int(info->chapterId), info->num) : "";
}

void MainScenarioTable::GetScenarioChapterListGood(MainScenarioChapterId chapterId, std::vector<Info>& ref_list) const {
  std::ranges::copy(GetScenarioChapterList(chapterId), std::back_inserter(ref_list));
}

// The next chapter may number its scenarios from 1 again, or go on counting.
int MainScenarioTable::GetNextChapterId(int id) const {
  const Info* info = all_info.Find(id);
  if (!info) return noNextScenario;
  const auto nextChapter = MainScenarioChapterId(int(info->chapterId) + 1);
  // The order decides. After number 10 of chapter 4 come 4-11, then 5-1, then 5-11, so a next
  // chapter that has both 1 and 11 is entered at 1. Only the chapter id one higher is tried, so a
  // gap in the ids ends the search.
  const std::pair<MainScenarioChapterId, int> candidates[] = {
      {info->chapterId, info->num + 1}, {nextChapter, 1}, {nextChapter, info->num + 1}};
  for (const auto& [chapter, num] : candidates)
    if (int next = 0; IsContainsScenarioId(chapter, num, next)) return next;
  return noNextScenario;
}

bool MainScenarioTable::IsContainsScenarioId(MainScenarioChapterId chapterId, int next_num, int& scenarioId) const {
  // If two scenarios of a chapter share a number, the first in sheet order is taken.
  const Info* info = FindRow(GetScenarioChapterList(chapterId), &Info::num, next_num);
  scenarioId = info ? info->id : 0;
  return info;
}

bool MainScenarioTable::IsOpenChapter(MainScenarioChapterId chapterId) const {
  const std::vector<Info>& scenarios = GetScenarioChapterList(chapterId);
  // The emptiness check must come first, as front() on an empty vector is undefined. At the exact
  // moment of the start the chapter is still closed.
  return !scenarios.empty() && scenarios.front().start_time < ServerNow();
}

// ---- key experience

MainScenarioKeyExpTable::MainScenarioKeyExpTable(const Sheet& sheet) {
  // Here a later row with the same id replaces the earlier one, unlike in MainScenarioTable.
  for (const Row& row : sheet.EnabledRows())
    dic[row[0].Or(0)] = {.key_exp = row[2].Optional(),
                         .key_scenario_id = row[3].Optional(),
                         .start_time = row[4].Optional(),
                         .end_time = row[5].Optional()};
}

// ---- backgrounds

ScenarioSelectBackgroundTable::ScenarioSelectBackgroundTable(const Sheet& sheet) {
  for (const Row& row : sheet.EnabledRows(0))
    list.push_back({.type = row[1], .bg_name = row[3], .part_id = row[4].Optional()});
}

std::vector<std::string> ScenarioSelectBackgroundTable::GetBGNames(ScenarioType type, int part_id) const {
  std::vector<std::string> names = ColumnOf(RowsWith(list, &Info::type, type, &Info::part_id, part_id), &Info::bg_name);
  // The result has at least one name, so a caller may take the first without a check.
  if (names.empty()) names.push_back("none");
  return names;
}

}  // namespace Manager::StorySelectData

namespace Manager {

// ---- sharing

MainScenarioShareRewardTable::MainScenarioShareRewardTable(const Sheet& sheet) {
  for (const Row& row : sheet.EnabledRows(1, &Cell::Optional)) {
    const MainScenarioShareRewardId id = row[0].Optional();
    if (FindRow(list, &Info::id, id)) continue;
    list.push_back({.id = id,
                    .part_id = row[2].Optional(),
                    .message = row[3].Optional(),
                    .image = row[4].Optional(),
                    .reward_group_id = row[5].Optional()});
  }
}

const MainScenarioShareRewardTable::Info& MainScenarioShareRewardTable::GetInfo_PartID(float part_id) const {
  // If several rows name the same part, the first one is returned.
  return OrEmpty(FindRow(list, &Info::part_id, part_id));
}

}  // namespace Manager
