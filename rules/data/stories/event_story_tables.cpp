/*
 * Loads the chapters of events and campaigns from one sheet and their stories from three others.
 * Event and Caulis stories are grouped by event, login stories by chapter, and each group keeps
 * the order of its sheet, on which some of the story numbers depend. Lookups by story id search
 * through the groups. The IsKeyOpen methods find the story in this way and then test its
 * key_open_date against the time.
 */
#include "data/stories/event_story_tables.h"

#include "data/master/catalogue.h"
#include "data/master/rows.h"
#include "data/master/server_now.h"

namespace Manager::StorySelectData {

static const SheetOf<&MasterTables::event_scenario_chapter_table> eventChapterSheet(23);
static const SheetOf<&MasterTables::event_scenario_table> eventStorySheet(24);
static const SheetOf<&MasterTables::login_story_table> loginSheet(90);
static const SheetOf<&MasterTables::caulis_scenario_table> caulisSheet(124);

// ---- chapters

EventScenarioChapterTable::EventScenarioChapterTable(const Sheet& sheet) {
  for (const Row& row : sheet.EnabledRows())
    event_scenario_chapter_list.push_back({.event_scenario_chapter_id = row[0],
                                           .event_title = row[2],
                                           .id = row[3].Optional(),
                                           .start_time = row[4],
                                           .kuni = row[5],
                                           .chara = row[6],
                                           .event_special_epi = !row[7].IsEmpty(),  // even "0" counts
                                           .enable_welcome = row[8].Optional()});
}

const EventScenarioChapter& EventScenarioChapterTable::GetSingleChapterInfo(EventId eventId) const {
  // Campaign chapters share EventId::none, so that id can't single one out; use
  // GetSingleChapterInfoByChapterId for them.
  return OrEmpty(FindRow(event_scenario_chapter_list, &EventScenarioChapter::id, eventId));
}

const EventScenarioChapter& EventScenarioChapterTable::GetSingleChapterInfoByChapterId(int chapterId) const {
  return OrEmpty(FindRow(event_scenario_chapter_list, &EventScenarioChapter::event_scenario_chapter_id, chapterId));
}

bool EventScenarioChapterTable::IsCampaignScenarioChapter(int chapterId) const {
  // Both fields must match in the same row, so an unknown chapter gives false, just like the
  // chapter of an event.
  return FindRow(event_scenario_chapter_list, &EventScenarioChapter::event_scenario_chapter_id, chapterId,
                 &EventScenarioChapter::id, EventId::none);
}

// ---- event stories

EventScenarioTable::EventScenarioTable(const Sheet& sheet) {
  // timed_open_date is the later of cells 10 and 11, which keeps it from falling before
  // secret_open_date: with the 1st in cell 10 and the 3rd in cell 11, the story opens on the 3rd.
  for (const Row& row : sheet.EnabledRows())
    event_scenario_story_list[row[3]].push_back(
        {.id = row[0],
         .sub_title = row[2],
         .event_id = row[3],
         .item_id = row[4],
         .need_item_count = row[5],
         .need_key_count = row[6],
         .rewardGroupId = row[7],
         .no = row[8],
         .key_open_date = row[9].Optional(),
         .timed_open_date = std::max<DateTime>(row[10].Optional(), row[11].Optional()),
         .secret_open_date = row[11].Optional()});
}

const EventScenarioTable::Info& EventScenarioTable::GetSingleScenario(int id) const {
  return LastInGroups(event_scenario_story_list, &Info::id, id);
}

int EventScenarioTable::GetLastNoByEventId(EventId eventId) const {
  const std::vector<Info>& stories = GetScenarioChapterList(eventId);
  // This is the number of the event's last row, not a computed maximum, so the sheet must list an
  // event's stories by rising number. The test for empty is needed because back() has no defined
  // result on an empty vector.
  return stories.empty() ? 0 : stories.back().no;
}

bool EventScenarioTable::IsKeyOpen(int id) const { return HasPassed(GetSingleScenario(id).key_open_date); }

// ---- Caulis stories

CaulisScenarioTable::CaulisScenarioTable(const Sheet& sheet) {
  for (const Row& row : sheet.EnabledRows())
    event_caulis_story_list[row[3]].push_back({.id = row[0],
                                               .sub_title = row[2],
                                               .event_id = row[3],
                                               .need_key_count = row[4],
                                               .no = row[5],
                                               .key_open_date = row[6].Optional()});
}

std::vector<CaulisScenarioTable::Info> CaulisScenarioTable::GetCaulisScenarioChapterList(EventId eventid) const {
  // Sorts for the caller only; the table itself keeps the order of the sheet.
  return SortedBy(event_caulis_story_list.Get(eventid), &Info::no);
}

const CaulisScenarioTable::Info& CaulisScenarioTable::GetSingleCaulisScenario(int id) const {
  return LastInGroups(event_caulis_story_list, &Info::id, id);
}

bool CaulisScenarioTable::IsKeyOpen(int id) const { return HasPassed(GetSingleCaulisScenario(id).key_open_date); }

std::string CaulisScenarioTable::GetCaulisScriptName(int id) const {
  const EventId event = GetSingleCaulisScenarioEventId(id);
  // Story 3 of event 12 gives "caulis_story_12-3"; without an event it is "caulis_story_none-3".
  return fmt::format("caulis_story_{0}-{1}", event == EventId::none ? "none" : std::to_string(int(event)), id);
}

// ---- login stories

LoginStoryTable::LoginStoryTable(const Sheet& sheet) {
  for (const Row& row : sheet.EnabledRows())
    dict[row[6]].push_back({.id = row[0],
                            .start_date = row[2],
                            .end_date = row[3],
                            .title = row[4],
                            .key_open_date = row[5].Optional(),
                            .event_scenario_chapter_id = row[6],
                            .unlock_key_count = row[7].Optional(),
                            .display_open_date = row[8].Optional(),
                            .read_end_time = row[9].Optional(),
                            .login_day = row[10].Optional()});
}

const LoginStoryTable::Info& LoginStoryTable::GetSingleLoginStoryInfo(int id) const {
  // The chapter isn't known here, so the chapters are searched in turn, and the first match ends
  // the search.
  for (const auto& [chapter, stories] : dict)
    if (const Info* story = FindRow(stories, &Info::id, id)) return *story;
  // The row type must be named, since nullptr alone doesn't tell which empty row is meant.
  return OrEmpty<Info>(nullptr);
}

int LoginStoryTable::GetLoginStoryNum(int chapter_id, int id) const {
  const std::vector<Info>& stories = dict.Get(chapter_id);
  const Info* story = FindRow(stories, &Info::id, id);
  // FindRow points into stories, so the distance from its start is the index: the third story has
  // index 2 and gets number 3. This works only while stories is a reference to the table's own
  // vector.
  return story ? int(story - stories.data()) + 1 : 0;
}

int LoginStoryTable::GetNextId(int id) const {
  // If a chapter holds 101, 102 and 104, then 101 leads to 102, but 102 gives 0, since 103 isn't
  // there. Ids within a chapter must therefore be consecutive for the chain to reach its end.
  return GetLoginStoryNum(GetSingleLoginStoryInfo(id).event_scenario_chapter_id, id + 1) > 0 ? id + 1 : 0;
}

bool LoginStoryTable::IsKeyOpen(int id) const { return HasPassed(GetSingleLoginStoryInfo(id).key_open_date); }

}  // namespace Manager::StorySelectData
