/*
 * Loads the rules of the story rally from their sheets and answers lookups by event, group, course
 * or companion. Constructors copy cells into rows by column number, and the lookups filter those
 * rows, sorting where callers need a stable order. The tables refer to each other by plain ids: a
 * course names its group, and steps name their group or course, a scenario and perhaps a
 * companion. Nothing here checks that such an id exists, so a caller that follows one must be
 * ready for null or an empty list.
 */
#include "data/events/story_rally/rally_tables.h"

#include "core/text.h"
#include "data/master/catalogue.h"
#include "data/master/lookups.h"

namespace Manager {

static const SheetOf<&MasterTables::eventStoryRallyGlobalTable> constantSheet(251);
static const SheetOf<&MasterTables::eventStoryRallyGroupTable> groupSheet(252);
static const SheetOf<&MasterTables::eventStoryRallyGroupDetailTable> groupStepSheet(253);
static const SheetOf<&MasterTables::eventStoryRallyCourseTable> courseSheet(254);
static const SheetOf<&MasterTables::eventStoryRallyCourseDetailTable> courseStepSheet(255);
static const SheetOf<&MasterTables::eventStoryRallyPeekTable> peekSheet(256);
static const SheetOf<&MasterTables::eventStoryRallyEffectiveSelectTable> selectionSheet(259);

// ---- constants

using Constants = EventStoryRallyGlobalTable;

// The three values have no fixed meaning: the row's type decides it, as listed at InfoType.
// Columns 1 and 4 are not read.
Constants::EventStoryRallyGlobalTable(const Sheet& sheet) {
  for (const Row& row : sheet.LenientRows(1))
    rows.push_back(
        {.id = row[0], .event_id = row[2], .type = row[3], .value1 = row[5], .value2 = row[6], .value3 = row[7]});
}

// The extra keys come in pairs of a field and its value, and narrow the search beyond event and
// type: &Info::value1, 12 finds the row whose value1 is 12. As a template defined in this file, it
// can't serve callers elsewhere.
const Constants::Info* Constants::Find(EventId eventId, InfoType type, const auto&... key) const {
  return FindRow(rows, &Info::event_id, eventId, &Info::type, type, key...);
}

// Tests for null itself, because the value1 of an empty Info is 0, which would look like a real
// number and not like a missing one.
static int NumberOf(const Constants::Info* row) { return row ? row->value1 : -1; }
static std::string TextOf(const Constants::Info* row) { return OrEmpty(row).value3; }

// For types that have several rows in one event, such as a rate for each rank or the foods
// unlocked from the start.
std::vector<Constants::Info> Constants::GetInfos(EventId eventId, InfoType type) const {
  return RowsWith(rows, &Info::event_id, eventId, &Info::type, type);
}

int Constants::GetCommonPrologueScenarioId(EventId eventId) const {
  return NumberOf(Find(eventId, InfoType::CommonPrologueScenario));
}

int Constants::GetAllTrueEpilogueScenarioId(EventId eventId) const {
  return NumberOf(Find(eventId, InfoType::AllTrueEpilogueScenario));
}

// Here value1 is the item and so part of the key, while the text is in value3.
std::string Constants::GetCollectionItemUnlockConditionText(EventId eventId, int itemId) const {
  return TextOf(Find(eventId, InfoType::CollectionItem, &Info::value1, itemId));
}

std::string Constants::GetEpilogueUnlockItemName(EventId eventId) const {
  return TextOf(Find(eventId, InfoType::EpilogueUnlockItemName));
}

int Constants::GetMiniGameWaterLevelSpeedMs(EventId eventId) const {
  return NumberOf(Find(eventId, InfoType::MiniGameWaterLevelSpeed));
}

// The rank is in value1 and the rate in value2, so NumberOf would return the rank. A row with 1
// and 150 gives 150 per cent for GreatSuccess; without a row the reward stays at 100 per cent.
int Constants::GetMiniGameRewardRate(EventId eventId, StoryRally::StoryRallyMiniGameRank rank) const {
  const Info* rate = Find(eventId, InfoType::MiniGameRewardRate, &Info::value1, int(rank));
  return rate ? rate->value2 : MiniGameRewardRateBase;
}

// The target is in value2, since value1 holds the number of pages. A row with 4 and 2 says that
// the help of the DiningHall has 4 pages.
const Constants::Info* Constants::GetHelpInfo(EventId eventId, HelpTarget target) const {
  return Find(eventId, InfoType::HelpInfo, &Info::value2, int(target));
}

// Without a row this is -1 and not 0, so test it before using it as a size.
int Constants::GetRallyHelpNum(EventId eventId, HelpTarget target) const {
  return NumberOf(GetHelpInfo(eventId, target));
}

std::string Constants::GetRallyHelpFileName(EventId eventId, HelpTarget target) const {
  return TextOf(GetHelpInfo(eventId, target));
}

// ---- groups

using Groups = EventStoryRallyGroupTable;

// Drops the names that are empty once trimmed and keeps the order of the rest: " a", " " and "b "
// become "a" and "b".
static std::vector<std::string> TrimmedNames(const std::vector<std::string>& parts) {
  std::vector<std::string> names;
  for (const std::string& part : parts)
    if (std::string name = Strings::Trim(part); !name.empty()) names.push_back(std::move(name));
  return names;
}

// The script names go through TrimmedNames, so spaces around a name in the sheet don't become part
// of it. A group without a first reward gets -1.
Groups::EventStoryRallyGroupTable(const Sheet& sheet) {
  for (const Row& row : sheet.EnabledRows())
    rows.push_back({.groupId = row[0],
                    .eventId = row[2],
                    .name = row[3],
                    .startTime = row[4].Optional(),
                    .firstRewardGroupId = row[5].Or(-1),
                    .effectiveSelectIds = row[6].NotEmpty(),
                    .courseTrueEpilogueId = row[7],
                    .recommendOrder = row[8],
                    .miniGameScriptNames = TrimmedNames(row[9]),
                    .bgmName = row[10]});
}

std::vector<Groups::Info> Groups::GetInfosByEventId(int eventId) const {
  return SortedBy(RowsWith(rows, &Info::eventId, eventId), &Info::groupId);
}

const Groups::Info* Groups::GetInfoByGroupId(int groupId) const { return FindRow(rows, &Info::groupId, groupId); }

// Unlike GetInfoByGroupId, this gives null for a group that belongs to another event.
const Groups::Info* Groups::GetInfo(int eventId, int groupId) const {
  return FindRow(rows, &Info::eventId, eventId, &Info::groupId, groupId);
}

// A group lists several companions, so this searches inside the list. If two groups of the event
// share a companion, the first row wins.
const Groups::Info* Groups::GetInfoByEffectiveSelectId(int eventId, int effectiveSelectId) const {
  return FindRowWhere(rows, [&](const Info& group) {
    return group.eventId == eventId && Contains(group.effectiveSelectIds, effectiveSelectId);
  });
}

using GroupSteps = EventStoryRallyGroupDetailTable;

// A step without a companion gets -1 and thus exists for all of them.
GroupSteps::EventStoryRallyGroupDetailTable(const Sheet& sheet) {
  for (const Row& row : sheet.EnabledRows())
    rows.push_back({.id = row[0],
                    .groupId = row[2],
                    .order = row[3],
                    .effectiveSelectId = row[4].Or(-1),
                    .scenarioId = row[5],
                    .effectiveSelectFlag = row[6].Optional(),
                    .iconPosition = row[7]});
}

// Expects one picking step in a group; if there are more, the first row counts.
const GroupSteps::Info* GroupSteps::GetEffectiveSelectInfo(int groupId) const {
  return FindRow(rows, &Info::groupId, groupId, &Info::effectiveSelectFlag, true);
}

// Returns one half of the map: the picking steps for true, the others for false. The whole map
// takes both calls. The sort is by id, so use the field order to place steps and to recognise
// alternatives that share a position.
std::vector<GroupSteps::Info> GroupSteps::GetDetailsByGroupId(int groupId, bool isEffectiveSelectFlag) const {
  return SortedBy(RowsWith(rows, &Info::groupId, groupId, &Info::effectiveSelectFlag, isEffectiveSelectFlag),
                  &Info::id);
}

// A scenario may play at several steps, but its group is listed once: steps in groups 3, 3 and 5
// give 3 and 5. Steps of courses are not searched.
std::vector<int> GroupSteps::GetGroupIdsByScenarioId(int scenarioId) const {
  std::vector<int> groups;
  for (const Info& step : rows)
    if (step.scenarioId == scenarioId) AddIfMissing(groups, step.groupId);
  return groups;
}

// ---- courses

using Courses = EventStoryRallyCourseTable;

Courses::EventStoryRallyCourseTable(const Sheet& sheet) {
  for (const Row& row : sheet.LenientRows(1))
    rows.push_back({.course_id = row[0],
                    .course_name = row[2],
                    .story_group_id = row[3],
                    .need_item_id = row[4],
                    .need_item_count = row[5],
                    .first_reward_group_id = row[6],
                    .clear_reward_group_id = row[7],
                    .bgm_name = row[8]});
}

const Courses::Info* Courses::GetInfo(int courseId) const { return FindRow(rows, &Info::course_id, courseId); }

std::vector<Courses::Info> Courses::GetInfosByStoryGroupId(int storyGroupId) const {
  return SortedBy(RowsWith(rows, &Info::story_group_id, storyGroupId), &Info::course_id);
}

using CourseSteps = EventStoryRallyCourseDetailTable;

// Unlike a step of a group, a step of a course may lack a scenario, which reads as -1. Check for
// it before looking the scenario up.
CourseSteps::EventStoryRallyCourseDetailTable(const Sheet& sheet) {
  for (const Row& row : sheet.EnabledRows())
    rows.push_back({.id = row[0],
                    .courseId = row[2],
                    .order = row[3],
                    .effectiveSelectId = row[4].Or(-1),
                    .type = row[5],
                    .scenarioId = row[6].Or(-1),
                    .iconPosition = row[7]});
}

// Sorted by id and not by order, as for the steps of a group.
std::vector<CourseSteps::Info> CourseSteps::GetDetailsByCourseId(int courseId) const {
  return SortedBy(RowsWith(rows, &Info::courseId, courseId), &Info::id);
}

// ---- peek stories

using Peeks = EventStoryRallyPeekTable;

Peeks::EventStoryRallyPeekTable(const Sheet& sheet) {
  for (const Row& row : sheet.LenientRows(2))
    rows.push_back({.course_id = row[0], .count = row[1], .peek_story_id = row[3], .food_id = row[4]});
}

// The count must match exactly and is no threshold: with scenes at 1 and 3 plays, asking for 2
// gives null. To find what is open after some number of plays, compare the counts from
// GetInfoByCourseId.
const Peeks::Info* Peeks::GetInfo(int courseId, int count) const {
  return FindRow(rows, &Info::course_id, courseId, &Info::count, count);
}

std::vector<Peeks::Info> Peeks::GetInfoByCourseId(int courseId) const {
  return SortedBy(RowsWith(rows, &Info::course_id, courseId), &Info::count);
}

// Searches across all courses; if several scenes open the same food, the first row is returned.
const Peeks::Info* Peeks::GetInfoByFoodId(int foodId) const { return FindRow(rows, &Info::food_id, foodId); }

const Peeks::Info* Peeks::GetInfoByPeekStoryId(int peekStoryId) const {
  return FindRow(rows, &Info::peek_story_id, peekStoryId);
}

// ---- effective selections

using Selections = EventStoryRallyEffectiveSelectTable;

// The sheet has the maximum of the water level before the minimum, so keep columns 6 and 7 in this
// order.
Selections::EventStoryRallyEffectiveSelectTable(const Sheet& sheet) {
  for (const Row& row : sheet.LenientRows(1))
    rows.push_back({.effective_select_id = row[0],
                    .event_id = row[2],
                    .first_reward_group_id = row[3],
                    .name = row[4],
                    .comment = row[5],
                    .water_level_max = row[6],
                    .water_level_min = row[7],
                    .mission_chara_id = row[8]});
}

const Selections::Info* Selections::GetInfo(EventId eventId, int effectiveSelectId) const {
  return FindRow(rows, &Info::event_id, eventId, &Info::effective_select_id, effectiveSelectId);
}

std::vector<Selections::Info> Selections::GetInfosByEventId(EventId eventId) const {
  return SortedBy(RowsWith(rows, &Info::event_id, eventId), &Info::effective_select_id);
}

// Compares ids and not dates, so it relies on later events having higher ids. The rows are in no
// assumed order, hence the full pass; an empty table gives the default EventId.
EventId Selections::GetLatestEventId() const {
  EventId latest{};
  for (const Info& selection : rows) latest = std::max(latest, selection.event_id);
  return latest;
}

}  // namespace Manager
