/*
 * Fills three event tables from sheets 58, 88 and 93 and answers lookups by event id with copies.
 * The statics bind each sheet to its field of DataManager at start-up; the load then builds each
 * table from its sheet. The getters go through ValueOf, so an unknown id gives an empty value.
 */
#include "data/event_tables.h"

#include "data/master/catalogue.h"

namespace Manager {

static const SheetOf<&DataManager::eventTable> eventSheet(58);
static const SheetOf<&DataManager::multipleReplayDataTable> replaySheet(88);
static const SheetOf<&DataManager::multipleReplayHelpTable> replayHelpSheet(93);

template <class Map, class Id>
static auto ValueOf(const Map& dict, Id id) {
  // Find returns null for an id that isn't there; second_type is then what the map would have
  // held, default-made.
  const auto* value = dict.Find(id);
  return value ? *value : typename Map::value_type::second_type();
}

static std::vector<int> SlidesIn(const Row& row, int column) {
  return row.Has(column) ? row.IntsLenient(column) : std::vector<int>();
}

EventTable::EventTable(const Sheet& sheet) {
  for (const Row& row : sheet.EnabledRows())
    dict.Add(row.Enum<EventId>(0), {row.Date(5), row.Int(7, 0), SlidesIn(row, 8)});
}
DateTime EventTable::GetEventEnd(EventId id) const { return ValueOf(dict, id).event_end; }
int EventTable::GetHelpNum(EventId id) const { return ValueOf(dict, id).help_num; }
std::vector<int> EventTable::GetTopSlideNo(EventId id) const { return ValueOf(dict, id).top_slide_no; }

MultipleReplayDataTable::MultipleReplayDataTable(const Sheet& sheet) {
  for (const Row& row : sheet.EnabledRows()) dict.Add(row.Enum<MultipleReplayEventId>(0), SlidesIn(row, 6));
}
std::vector<int> MultipleReplayDataTable::GetTopSlideNo(MultipleReplayEventId id) const { return ValueOf(dict, id); }

MultipleReplayHelpTable::MultipleReplayHelpTable(const Sheet& sheet) {
  // Rows with the same id add to one list, in the order of the sheet.
  for (const Row& row : sheet.EnabledRows()) dict[row.Enum<MultipleReplayEventId>(0)].emplace_back(row.Text(3));
}
std::vector<std::string> MultipleReplayHelpTable::GetHelpNameList(MultipleReplayEventId id) const {
  return ValueOf(dict, id);
}

}  // namespace Manager
