#include "data/mission/mission_stage_tables.h"

#include <charconv>

#include "data/master/catalogue.h"

namespace Manager {

static const SheetOf<&MasterTables::mission_stage_table> stageSheet(42);
static const SheetOf<&MasterTables::mission_stage_open_day> daySheet(102);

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

// Reads a date or a mere time, such as "14:00:00". A time gets an arbitrary date, so that midnight differs from
// DateTime::Min, the value of an empty cell.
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

}  // namespace Manager
