/*
 * Turns the rows of three master sheets into lookups by event or replay id, with each field read
 * from a fixed column.
 */
#include "data/events/event_tables.h"

#include "data/master/catalogue.h"
#include "data/master/server_now.h"

namespace Manager {

static const SheetOf<&DataManager::eventTable> eventSheet(58);
static const SheetOf<&DataManager::multipleReplayDataTable> replaySheet(88);
static const SheetOf<&DataManager::multipleReplayHelpTable> replayHelpSheet(93);

EventTable::EventTable(const Sheet& sheet) {
  for (const Row& row : sheet.EnabledRows())
    dict.Add(row[0], {.start_date = row[3].Optional(),
                      .event_end = row[5].Optional(),
                      .help_num = row[7].Optional(),
                      .top_slide_no = row[8].Lenient()});
}

// Both ends count: at exactly event_end the result is still true. The time is read once, so that
// both comparisons see the same moment.
bool EventTable::IsEventDatesAndMore(EventId id) const {
  const DateTime now = ServerNow();
  return GetStartDate(id) <= now && now <= GetEventEnd(id);
}

MultipleReplayDataTable::MultipleReplayDataTable(const Sheet& sheet) {
  for (const Row& row : sheet.EnabledRows()) dict.Add(row[0], row[6].Lenient());
}

MultipleReplayHelpTable::MultipleReplayHelpTable(const Sheet& sheet) {
  // An id may have several rows; each adds one name to its list.
  for (const Row& row : sheet.EnabledRows()) dict[row[0]].push_back(row[3]);
}

}  // namespace Manager
