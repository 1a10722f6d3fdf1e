/*
 * Loads the names, dates and top screen details of events from one sheet, and their type and point
 * item from another. The two tables share only the event id as key, so an event can be in one and
 * not in the other.
 */
#include "data/events/event_tables.h"

#include "core/random.h"
#include "data/events/event_types.h"
#include "data/master/catalogue.h"
#include "data/master/server_now.h"

namespace Manager {

static const SheetOf<&MasterTables::eventTable> eventSheet(58);
static const SheetOf<&MasterTables::eventDataTable> dataSheet(92);

EventTable::EventTable(const Sheet& sheet) {
  // If column 6 doesn't parse as a date, end falls back to column 5 and equals event_end.
  for (const Row& row : sheet.EnabledRows())
    dict.Add(row[0], {.event_name = row[2],
                      .start_date = row[3],
                      .event_start = row[4],
                      .event_end = row[5],
                      .end = DateTime::Parse(row[6].Or(std::string_view())).value_or(row[5].As<DateTime>()),
                      .help_num = row[7].Optional(),
                      .top_slide_no = row[8].Lenient(),
                      .event_top_background = row[9].Optional()});
}

std::string EventTable::GetLotteryEventTopBackgroundName(EventId id) const {
  const std::vector<std::string>& names = GetEventTopBackgroundName(id);
  // Relies on Int leaving out its upper bound: with 3 names the index is 0 to 2.
  return names.empty() ? "" : names[size_t(Random::Shared().Int(0, int(names.size())))];
}

bool EventTable::IsEventDates(EventId id) const { return IsNowWithin(GetEventStart(id), GetEventEnd(id)); }
bool EventTable::IsEventDatesAndMore(EventId id) const { return IsNowWithin(GetStartDate(id), GetEventEnd(id)); }

EventDataTable::EventDataTable(const Sheet& sheet) {
  for (const Row& row : sheet.EnabledRows()) dict.Add(row[0], {.ItemId = row[5], .EventType = row[2]});
}

EventType EventDataTable::GetEventType(EventId id) const {
  // Get would yield an empty record, whose type is none, not junbi.
  return dict.contains(id) ? dict.at(id).EventType : EventType::junbi;
}

ItemID EventDataTable::GetEventPointItemID(EventId id) const {
  return dict.contains(id) ? dict.at(id).ItemId : ItemID::none;
}

}  // namespace Manager
