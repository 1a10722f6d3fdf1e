/*
 * Works out whether a stage is open on the current day, and how much time it has left as coloured
 * text. A stage can have a period of its own, rows of open weekdays, or both; DateTime::Min stands
 * for a limit that isn't set. Weekdays are judged by the start of the game day, not by the exact
 * time.
 */
#include "data/mission/mission_stage_tables.h"

#include <charconv>

#include "core/contains.h"
#include "data/data_manager.h"
#include "data/game_day.h"
#include "data/master/server_now.h"

namespace Manager {

namespace {

using OpenDay = MissionStageOpenDay::Info;

constexpr int daysOfAWeek = 7;

const OpenDay& OpenDayOf(int id) { return Store().mission_stage_open_day->GetDic().at(id); }

bool IsOpenOn(const OpenDay& days, DateTime day) { return Contains(days.dayTypes, day.DayOfWeek()); }

// Returns when the current run of open days ends. If it never ends, returns the time a week from today.
DateTime EndOfOpenDays(const OpenDay& days, DateTime today) {
  // With Saturday and Sunday open, a Saturday counts to 2 and gives the start of Monday. On a day
  // that isn't open, the result is the start of tomorrow. The limit of 7 ends the loop for a row
  // that has all weekdays.
  int count = 1;
  if (IsOpenOn(days, today))
    while (count < daysOfAWeek && IsOpenOn(days, today.AddDays(count))) ++count;
  return today.AddDays(count);
}

// Returns when the stage closes; `now` if it is closed already or doesn't close.
DateTime ClosingTime(const MissionStageTableP::Info& stage, DateTime now) {
  const bool hasEnd = stage.end != DateTime::Min;
  if (stage.openDayIds.empty()) return hasEnd ? stage.end : now;
  const DateTime today = GameData::StartOfDay(now);
  for (const int id : stage.openDayIds) {
    const OpenDay& days = OpenDayOf(id);
    // A row without an end time settles the answer at once, and later rows aren't looked at.
    if (days.endTime == DateTime::Min)
      return hasEnd && stage.end < today.AddDays(1) ? stage.end : EndOfOpenDays(days, today);
    const DateTime dayEnd = days.EndOf(today);
    if (hasEnd && stage.end < dayEnd) return stage.end;
    // If this row's time has passed today, the next row may still have a later one.
    if (now < dayEnd) return dayEnd;
  }
  return now;
}

}  // namespace

bool MissionStageTableP::IsDayOfWeekSpecialStage(MissionStageId id) const {
  const Info& stage = GetInfo(id);
  // A stage with both limits set counts whatever the weekday.
  if (stage.open != DateTime::Min && stage.end != DateTime::Min) return true;
  const DateTime today = GameData::StartOfDay(ServerNow());
  return std::ranges::any_of(stage.openDayIds, [today](int day) { return IsOpenOn(OpenDayOf(day), today); });
}

std::string MissionStageTableP::GetTimeText(const Info& missionInfo) {
  const DateTime now = ServerNow();
  const TimeSpan left = ClosingTime(missionInfo, now) - now;
  // 26 hours show as 1 day, as the remaining hours are dropped; 2 hours and 5 minutes show both
  // numbers. A closing time equal to now gives 0 minutes.
  if (left.Days() != 0) return fmt::format("残り　<color=#ff1568>{}日</color>", left.Days());
  if (left.Hours() == 0) return fmt::format("残り　<color=#ff1568>{}分</color>", left.Minutes());
  return fmt::format("残り　<color=#ff1568>{}時間{}分</color>", left.Hours(), left.Minutes());
}

}  // namespace Manager
