/*
 * Loads the stages, the timetable and the grades of a game, and finds the grade that a time earns.
 * Stages are kept by id, while the timetable and the grades are flat lists that are filtered by
 * stage at each query. The limits of the grades become milliseconds while loading, so that results
 * can be compared with them directly.
 */
#include "data/april/af2023_tables.h"

#include "core/text.h"
#include "data/master/catalogue.h"
#include "data/master/lookups.h"
#include "data/voices/voice_type.h"

namespace Manager {

using namespace Aprilfool2023;

static const SheetOf<&MasterTables::af2023_stage_table> stageSheet(125);
static const SheetOf<&MasterTables::af2023_unitInfo_table> timetableSheet(126);
static const SheetOf<&MasterTables::af2023_result_table> gradeSheet(127);

// ---- stages

Af2023StageTable::Af2023StageTable(const Sheet& sheet) {
  // Unlike the other columns, column 4 holds a list of numbers in one cell.
  for (const Row& row : sheet.Rows())
    AddOnce(dict, row[0].Optional(),
            {.StageId = row[0].Optional(),
             .EnemyStamina = row[1].Optional(),
             .EnemyCanonInterval = row[2].Optional(),
             .EnemyCanonPauseTime = row[3].Optional(),
             .EnemySkillStamina = row[4].NotEmpty().Each<float>(),
             .EnemySkillPauseTime = row[5].Optional()});
}

Af2023TimetableInfoTable::Af2023TimetableInfoTable(const Sheet& sheet) {
  for (const Row& row : sheet.Rows())
    list.push_back({.TimetableId = row[0].Optional(),
                    .TimetableGroupId = row[1].Optional(),
                    .TimetableType = row[2].Optional(),
                    .StartTime = row[3].Optional(),
                    .Interval = row[4].Optional(),
                    .AppearSpot = row[5].Optional(),
                    .SpeedMagnification = row[6].Optional()});
}

std::vector<Af2023TimetableInfoTable::Info> Af2023TimetableInfoTable::GetGroupInfoArray(Stage groupId) const {
  return RowsWith(list, &Info::TimetableGroupId, groupId);
}

// ---- grades

// "1:02:50": minutes, seconds, hundredths. Any other number of parts is 0.
static int MillisecondsIn(const Cell& cell) {
  // An empty cell counts as empty text and so gives 0, a limit that any time reaches.
  const std::vector<std::string_view> parts = Strings::Split(cell.Or(std::string_view()), ":");
  if (parts.size() != 3) return 0;
  const auto minutes = Strings::ToInt(parts[0]), seconds = Strings::ToInt(parts[1]),
             hundredths = Strings::ToInt(parts[2]);
  if (!minutes || !seconds || !hundredths) cell.Fail("is no time");
  // "1:02:50" gives 60000 + 2000 + 500 = 62500.
  return *minutes * 60'000 + *seconds * 1000 + *hundredths * 10;
}

Af2023ResultTable::Af2023ResultTable(const Sheet& sheet) {
  for (const Row& row : sheet.Rows())
    list.push_back({.Stage = row[0], .Grade = row[1], .Time = MillisecondsIn(row[2]), .VoiceType = row[3]});
}

Af2023ResultTable::Info Af2023ResultTable::GetStageRankInfo(Stage stage, int time) const {
  // This must come before the search: 0 would otherwise count as the fastest time and get the best
  // grade.
  if (time == 0) return {stage, Grade::None, 0, VoiceType::minigame_result_low_4th};
  // With the slowest limit first, the first one that the time reaches is the right grade. With A
  // at 90000, S at 60000 and SS at 0, a time of 70000 misses A's limit and gets S, while 100000
  // already stops at A.
  const std::vector<Info> grades = SortedBy(RowsWith(list, &Info::Stage, stage), &Info::Time, std::ranges::greater());
  if (const Info* grade = FindRowWhere(grades, [&](const Info& one) { return one.Time <= time; })) return *grade;
  // A time below all limits gets the smallest limit's row, which is the best grade.
  return grades.empty() ? Info() : grades.back();
}

Af2023ResultTable::Info Af2023ResultTable::GetStageRankInfo(Stage stage, Grade grade) const {
  return OrEmpty(FindRow(list, &Info::Stage, stage, &Info::Grade, grade));
}

std::vector<Af2023ResultTable::Info> Af2023ResultTable::GetStageRankInfos(Stage stage) const {
  return SortedBy(RowsWith(list, &Info::Stage, stage), &Info::Grade);
}

}  // namespace Manager
