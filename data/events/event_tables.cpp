/*
 * Builds three event tables from the enabled rows of sheets 58, 88 and 93 and answers lookups by
 * event id. The statics tie each sheet to its field of DataManager before any load. Cells are
 * handed over as they are, and the type of the key or field that takes them decides how they are
 * read.
 */
#include "data/events/event_tables.h"

#include "data/master/catalogue.h"

namespace Manager {

static const SheetOf<&DataManager::eventTable> eventSheet(58);
static const SheetOf<&DataManager::multipleReplayDataTable> replaySheet(88);
static const SheetOf<&DataManager::multipleReplayHelpTable> replayHelpSheet(93);

EventTable::EventTable(const Sheet& sheet) {
  for (const Row& row : sheet.EnabledRows())
    dict.Add(row[0], {.event_end = row[5], .help_num = row[7].Optional(), .top_slide_no = row[8].Lenient()});
}
DateTime EventTable::GetEventEnd(EventId id) const { return dict.Get(id).event_end; }
int EventTable::GetHelpNum(EventId id) const { return dict.Get(id).help_num; }
std::vector<int> EventTable::GetTopSlideNo(EventId id) const { return dict.Get(id).top_slide_no; }

MultipleReplayDataTable::MultipleReplayDataTable(const Sheet& sheet) {
  for (const Row& row : sheet.EnabledRows()) dict.Add(row[0], row[6].Lenient());
}
std::vector<int> MultipleReplayDataTable::GetTopSlideNo(MultipleReplayEventId id) const { return dict.Get(id); }

MultipleReplayHelpTable::MultipleReplayHelpTable(const Sheet& sheet) {
  // An event may have several rows; their names gather in one list, in the order of the sheet.
  for (const Row& row : sheet.EnabledRows()) dict[row[0]].push_back(row[3]);
}
std::vector<std::string> MultipleReplayHelpTable::GetHelpNameList(MultipleReplayEventId id) const {
  return dict.Get(id);
}

}  // namespace Manager
