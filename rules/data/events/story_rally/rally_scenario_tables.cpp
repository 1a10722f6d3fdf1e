/*
 * Turns the sheets behind the rally's narrative into rows in memory and answers lookups over them.
 * A constructor reads its sheet by column number, so moving a column there means changing the
 * index here. The lookups in this code leave the rows unchanged; those that return a pointer point
 * into the table, which must outlive it, while lists hold copies. A scenario leads to its duo
 * dialogue by DuoDialogId, the key to both the dialogue's setting and its lines.
 */
#include "data/events/story_rally/rally_scenario_tables.h"

#include "core/text.h"
#include "data/events/event_types.h"
#include "data/events/story_rally/rally_tables.h"
#include "data/master/catalogue.h"
#include "data/master/lookups.h"
#include "util/debug.h"

using namespace Manager;

static const SheetOf<&MasterTables::eventStoryRallyScenarioTable> scenarioSheet(260);
static const SheetOf<&MasterTables::eventStoryRallyVoiceCommentTable> commentSheet(261);
static const SheetOf<&MasterTables::eventStoryRallyDuoDialogueDataTable> stageSheet(262);
static const SheetOf<&MasterTables::eventStoryRallyDuoDialogueTable> lineSheet(263);
static const SheetOf<&MasterTables::eventStoryRallyScenarioCategoryTable> categorySheet(269);
static const SheetOf<&MasterTables::eventStoryRallyDuoReactionPositionTable> reactionSheet(270);

// ---- scenarios

using Scenarios = EventStoryRallyScenarioTable;

// A scenario without a duo dialogue gets -1, the same value that GetStoryDetail reports for an
// unknown scenario. Column 1 is not read here.
Scenarios::EventStoryRallyScenarioTable(const Sheet& sheet) {
  for (const Row& row : sheet.EnabledRows())
    rows.push_back({.Id = row[0],
                    .EventId = row[2],
                    .Tab = row[3],
                    .Category = row[4],
                    .Title = row[5],
                    .ScriptName = row[6],
                    .DuoDialogId = row[7].Or(-1),
                    .StartTime = row[8].Optional()});
}

const Scenarios::Info* Scenarios::GetStoryRallyScenarioInfoById(int scenarioId) const {
  return FindRow(rows, &Info::Id, scenarioId);
}

// Needs a real dialogue id: -1 would match the first scenario that has no dialogue.
const Scenarios::Info* Scenarios::GetStoryRallyScenarioInfoByDuoDialogId(int duoDialogId) const {
  return FindRow(rows, &Info::DuoDialogId, duoDialogId);
}

// An unknown id falls back to an empty Info, so the results "" and -1 come from the default values
// of its fields.
std::pair<std::string, int> Scenarios::GetStoryDetail(int scenarioId) const {
  const Info& scenario = OrEmpty(GetStoryRallyScenarioInfoById(scenarioId));
  return {scenario.ScriptName, scenario.DuoDialogId};
}

// Tests for null itself, because an empty Info has the EventId 0 and not the -1 that callers
// expect.
EventId Scenarios::GetEventId(int scenarioId) const {
  const Info* scenario = GetStoryRallyScenarioInfoById(scenarioId);
  return EventId(scenario ? scenario->EventId : -1);
}

std::vector<Scenarios::Info> Scenarios::GetInfoList(EventId eventId) const {
  return RowsWith(rows, &Info::EventId, int(eventId));
}

// The sheet keeps the category as text, so it is converted for the comparison: a travel row with
// "2" matches category 2. The tab is tested first, so the text of a peek row is not converted.
std::vector<Scenarios::Info> Scenarios::GetTravelInfoListByCategory(EventId eventId, int category) const {
  return RowsWhere(GetInfoList(eventId), [&](const Info& one) {
    return one.Tab == TabType::Travel && Strings::ToInt(one.Category) == category;
  });
}

std::vector<Scenarios::Info> Scenarios::GetPeekInfoList(EventId eventId) const {
  return RowsWith(GetInfoList(eventId), &Info::Tab, TabType::Peek);
}

using Categories = EventStoryRallyScenarioCategoryTable;

Categories::EventStoryRallyScenarioCategoryTable(const Sheet& sheet) {
  for (const Row& row : sheet.Rows())
    rows.push_back({.id = row[0], .eventId = row[1], .category = row[2], .categoryName = row[3], .assetName = row[4]});
}

std::vector<Categories::Info> Categories::GetInfoListByEventId(EventId eventId) const {
  return SortedBy(RowsWith(rows, &Info::eventId, int(eventId)), &Info::category);
}

// Needs both keys, since different events may use the same category number.
const Categories::Info* Categories::GetInfo(EventId eventId, int category) const {
  return FindRow(rows, &Info::eventId, int(eventId), &Info::category, category);
}

std::string Categories::GetCategoryName(EventId eventId, int category) const {
  return OrEmpty(GetInfo(eventId, category)).categoryName;
}

// ---- duo dialogues

using Stages = EventStoryRallyDuoDialogueDataTable;

// MotionOf pairs the two lists by index. With three characters and one motion, the first character
// takes that motion and the other two get NormalJump.
Stages::EventStoryRallyDuoDialogueDataTable(const Sheet& sheet) {
  for (const Row& row : sheet.Rows())
    rows.push_back({.DuoDialogueId = row[0],
                    .BgmName = row[1],
                    .BackgroundName = row[2],
                    .MissionCharaIds = row[3].NotEmpty(),
                    .CharaMotionTypes = row[4].NotEmpty(),
                    .GroundVisible = row[5]});
}

const Stages::Info* Stages::GetInfo(int duoDialogueId) const {
  return FindRow(rows, &Info::DuoDialogueId, duoDialogueId);
}

using Lines = EventStoryRallyDuoDialogueTable;

// A reaction that is not a number becomes 0, which is None, so such a line still loads and shows
// no reaction.
Lines::EventStoryRallyDuoDialogueTable(const Sheet& sheet) {
  for (const Row& row : sheet.Rows())
    rows.push_back({.DuoDialogueId = row[0],
                    .No = row[1],
                    .CharacterId = row[2],
                    .Text = row[3],
                    .Reaction = ReactionType(row[4].TryInt().value_or(0)),
                    .SeName = row[5].Optional(),
                    .ChangeBackgroundName = row[6].Optional()});
}

// Sorting by No makes the dialogue independent of the order of rows in the sheet. An unknown
// dialogue gives an empty list.
std::vector<Lines::Info> Lines::GetInfos(int duoDialogueId) const {
  return SortedBy(RowsWith(rows, &Info::DuoDialogueId, duoDialogueId), &Info::No);
}

EventStoryRallyDuoReactionPositionTable::EventStoryRallyDuoReactionPositionTable(const Sheet& sheet) {
  for (const Row& row : sheet.LenientRows(std::nullopt)) {
    // The sheet has y before x, and the offset is built the other way round: a row with 7, 40, 15
    // gives character 7 the offset (15, 40).
    const int chara = row[0], y = row[1], x = row[2];
    // Add returns false for a character that is already there. Loading then goes on, with a
    // warning that names the id.
    if (!infoDic.Add(MissionCharaId(chara), {float(x), float(y)}))
      Debug::LogWarningFormat("[DuoDialogue] リアクション位置マスタの覚醒キャラIDが重複しています missionCharaId:{0}",
                              chara);
  }
}

// ---- comments

using Comments = EventStoryRallyVoiceCommentTable;

Comments::EventStoryRallyVoiceCommentTable(const Sheet& sheet) {
  for (const Row& row : sheet.LenientRows(std::nullopt))
    rows.push_back(
        {.eventId = row[0], .effectiveSelectId = row[1], .type = row[2], .voiceFileName = row[3], .comment = row[4]});
}

const Comments::Info* Comments::GetInfo(EventId eventId, int effectiveSelectId, VoiceCommentType type) const {
  return FindRow(rows, &Info::eventId, eventId, &Info::effectiveSelectId, effectiveSelectId, &Info::type, type);
}

// Takes the same keys as GetInfo but returns all matches, for a companion with several lines of
// one type.
std::vector<Comments::Info> Comments::GetInfos(EventId eventId, int effectiveSelectId, VoiceCommentType type) const {
  return RowsWith(rows, &Info::eventId, eventId, &Info::effectiveSelectId, effectiveSelectId, &Info::type, type);
}

static bool HasVoice(const Comments::Info& comment) { return !comment.voiceFileName.empty(); }

// Goes through the rows and not through the ids, so an id given twice doesn't repeat its lines,
// and the result doesn't follow the order of the ids. No ids give an empty list.
std::vector<Comments::Info> Comments::GetVoiceInfosByEffectiveSelectIds(EventId eventId,
                                                                        const std::vector<int>& effectiveSelectIds,
                                                                        VoiceCommentType type) const {
  return RowsWhere(RowsWith(rows, &Info::eventId, eventId, &Info::type, type), [&](const Info& comment) {
    return HasVoice(comment) && Contains(effectiveSelectIds, comment.effectiveSelectId);
  });
}

// Has no filter by type, so it gathers the companion's voices for mini game, selection and idling
// together.
std::vector<Comments::Info> Comments::GetVoiceInfosByEffectiveSelectId(EventId eventId, int effectiveSelectId) const {
  return RowsWhere(RowsWith(rows, &Info::eventId, eventId, &Info::effectiveSelectId, effectiveSelectId), HasVoice);
}
