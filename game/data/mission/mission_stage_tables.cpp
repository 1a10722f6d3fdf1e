#include "data/mission/mission_stage_tables.h"

#include <charconv>

#include "data/game_data.h"
#include "data/master/catalogue.h"
#include "data/master/lookups.h"

namespace Manager {

static const SheetOf<&DataManager::mission_stage_table> stageSheet(42);
static const SheetOf<&DataManager::mission_stage_open_day> daySheet(102);

static int ColourIn(const std::string& code) {  // "#e0605a"
  int colour = 0xffffff;
  if (!code.empty()) std::from_chars(code.data() + 1, code.data() + code.size(), colour, 16);
  return colour;
}

MissionStageTableP::MissionStageTableP(const Sheet& sheet) {
  for (const Row& row : sheet.EnabledRows())
    dic[row[0]] = {.name = row[2],
                   .kuni = row[4],
                   .type = row[3],
                   .open = row[9].Optional(),
                   .end = row[10].Optional(),
                   .openDayIds = row[13].Optional(),
                   .colour = ColourIn(row[14].Optional())};
}

// A whole date, or a bare time such as "14:00:00". That gets a day, so that midnight differs from an empty cell.
static DateTime TimeOfDayIn(const Cell& cell) {
  const auto bare = DateTime::Parse(fmt::format("2000/1/1 {}", cell.Or(std::string_view())));
  return bare && !cell.IsEmpty() ? *bare : cell.Or(DateTime::Min);
}

MissionStageOpenDay::MissionStageOpenDay(const Sheet& sheet) {
  for (const Row& row : sheet.EnabledRows())
    dic[row[0]] = {row[2].NotEmpty(), TimeOfDayIn(row[3]), TimeOfDayIn(row[4])};
}

DateTime MissionStageOpenDay::Info::EndOf(DateTime day) const {
  if (endTime == DateTime::Min) return day.AddDays(1);
  const DateTime end = day.Date() + endTime.TimeOfDay();
  return end <= day ? end.AddDays(1) : end;
}

namespace {

using OpenDay = MissionStageOpenDay::Info;

constexpr int daysOfAWeek = 7;

const OpenDay& OpenDayOf(int id) { return Store().mission_stage_open_day->GetDic().at(id); }

bool IsOpenOn(const OpenDay& days, DateTime day) { return Contains(days.dayTypes, day.DayOfWeek()); }

// The end of the run of open days that begins today; of one that never ends, a week from today.
DateTime EndOfOpenDays(const OpenDay& days, DateTime today) {
  int count = 1;
  if (IsOpenOn(days, today))
    while (count < daysOfAWeek && IsOpenOn(days, today.AddDays(count))) ++count;
  return today.AddDays(count);
}

// Now, when it is closed already or has no end.
DateTime ClosingTime(const MissionStageTableP::Info& stage, DateTime now) {
  const bool hasEnd = stage.end != DateTime::Min;
  if (stage.openDayIds.empty()) return hasEnd ? stage.end : now;
  const DateTime today = GameData::StartOfDay(now);
  for (const int id : stage.openDayIds) {
    const OpenDay& days = OpenDayOf(id);
    if (days.endTime == DateTime::Min)
      return hasEnd && stage.end < today.AddDays(1) ? stage.end : EndOfOpenDays(days, today);
    const DateTime dayEnd = days.EndOf(today);
    if (hasEnd && stage.end < dayEnd) return stage.end;
    if (now < dayEnd) return dayEnd;
  }
  return now;
}

}  // namespace

bool MissionStageTableP::IsDayOfWeekSpecialStage(MissionStageId id) const {
  const Info& stage = GetInfo(id);
  if (stage.open != DateTime::Min && stage.end != DateTime::Min) return true;
  const DateTime today = GameData::StartOfDay(ServerNow());
  return std::ranges::any_of(stage.openDayIds, [today](int day) { return IsOpenOn(OpenDayOf(day), today); });
}

std::string MissionStageTableP::GetTimeText(const Info& missionInfo) {
  const DateTime now = ServerNow();
  const TimeSpan left = ClosingTime(missionInfo, now) - now;
  if (left.Days() != 0) return fmt::format("残り　<color=#ff1568>{}日</color>", left.Days());
  if (left.Hours() == 0) return fmt::format("残り　<color=#ff1568>{}分</color>", left.Minutes());
  return fmt::format("残り　<color=#ff1568>{}時間{}分</color>", left.Hours(), left.Minutes());
}

}  // namespace Manager
