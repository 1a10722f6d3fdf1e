/*
 * Collects the enabled events from the files of the event sheet, sorts them by their start and
 * walks once around the round, comparing each start with the second after the previous end. Faults
 * only go to the log; if the sheets can't be read or hold no such events, there is nothing to
 * compare.
 */
#include "tools/content/event_calendar.h"

#include <functional>
#include <set>

#include "core/date_time.h"
#include "core/log.h"
#include "server/base/calendar.h"
#include "tools/content/sheets.h"

namespace Content {

namespace {

constexpr size_t eventSheet = 58, turnSheet = 350;

struct Turn {
  DateTime start, end;                 // its last second
  std::function<std::string()> place;  // asked for a fault only, as it may take a second
};

// The first cells of a sheet's rows: their ids.
std::set<std::string> IdsOf(const SheetFiles& files, size_t sheet) {
  std::set<std::string> ids;
  if (files.contains(sheet))
    for (const SheetFile& file : files.at(sheet))
      for (const Z8MasterData::Row& row : file.rows) ids.insert(row[0]);
  return ids;
}

// Gives no turns if one of the three columns is missing. Each turn's `place` refers to `file`,
// which must therefore outlive the turns.
std::vector<Turn> TurnsOf(const SheetFile& file, const std::set<std::string>& played) {
  const auto columnOf = [&](std::string_view name) {
    return size_t(std::ranges::find(file.columns, name) - file.columns.begin());
  };
  const size_t enabled = columnOf("enabled"), start = columnOf("start_date"), end = columnOf("end");
  std::vector<Turn> turns;
  if (std::max({enabled, start, end}) >= file.columns.size()) return turns;
  for (size_t i = 0; i < file.rows.size(); ++i) {
    const Z8MasterData::Row& row = file.rows[i];
    if (row[enabled] != "1") continue;
    if (!row[start].starts_with("2001/")) {  // other years lie outside the calendar
      if (played.contains(row[0]))
        Log::Error("{}: this event can't have a date of its own, as it would cut off the one that runs then",
                   file.PlaceOf(i, start));
      continue;
    }
    // A start that can't be parsed becomes the earliest date, so the turn stays in the list and
    // sorts to its front.
    turns.push_back({DateTime::Parse(row[start]).value_or(DateTime::Min),
                     DateTime::Parse(row[end]).value_or(DateTime::Min),
                     [&file, i, start] { return file.PlaceOf(i, start); }});
  }
  return turns;
}

}  // namespace

void CheckEventCalendar(const std::filesystem::path& sheets) {
  const OrError<SheetFiles> files = ReadSheetFiles(sheets);
  if (!files || !files->contains(eventSheet)) return;
  const std::set<std::string> played = IdsOf(*files, turnSheet);
  std::vector<Turn> turns;
  for (const SheetFile& file : files->at(eventSheet))
    std::ranges::copy(TurnsOf(file, played), std::back_inserter(turns));
  if (turns.empty()) return;
  std::ranges::sort(turns, {}, &Turn::start);
  // Before the first turn comes the last one, a round earlier. If a round had 28 days and the last
  // turn ended on 1/28 at 23:59:59, the first would have to begin on 1/1 at 0:00:00.
  DateTime expected = turns.back().end.AddSeconds(1) - TimeSpan::FromDays(Server::Calendar::daysOfARound);
  for (const Turn& turn : turns) {
    if (turn.start != expected)
      Log::Error("{}: this event begins at {}, but the one before it ends at {}. A round has {} days", turn.place(),
                 turn.start.ToText("M/d H:mm:ss"), expected.ToText("M/d H:mm:ss"), Server::Calendar::daysOfARound);
    // Goes on from this turn's own end, so that one gap or overlap isn't logged again for the
    // turns behind it.
    expected = turn.end.AddSeconds(1);
  }
}

}  // namespace Content
