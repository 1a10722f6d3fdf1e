// What the help windows need to know of events.
#pragma once

#include "core/date_time.h"
#include "core/ordered_map.h"
#include "data/ids.h"

class Sheet;

namespace Manager {

class EventTable {
 public:
  EventTable() = default;
  explicit EventTable(const Sheet& sheet);

  // Of an event that there isn't: the first of all dates, no pages.
  DateTime GetStartDate(EventId id) const { return dict.Get(id).start_date; }  // it may begin some time later
  DateTime GetEventEnd(EventId id) const { return dict.Get(id).event_end; }
  bool IsEventDatesAndMore(EventId id) const;                         // now lies between these two
  int GetHelpNum(EventId id) const { return dict.Get(id).help_num; }  // how many help pages it has
  const std::vector<int>& GetTopSlideNo(EventId id) const { return dict.Get(id).top_slide_no; }  // on its top screen

 private:
  struct Info {
    DateTime start_date, event_end;
    int help_num = 0;
    std::vector<int> top_slide_no;
  };
  OrderedMap<EventId, Info> dict;
};

// The same for events that are played again.
class MultipleReplayDataTable {
 public:
  MultipleReplayDataTable() = default;
  explicit MultipleReplayDataTable(const Sheet& sheet);
  const std::vector<int>& GetTopSlideNo(MultipleReplayEventId id) const { return dict.Get(id); }

 private:
  OrderedMap<MultipleReplayEventId, std::vector<int>> dict;
};

class MultipleReplayHelpTable {
 public:
  MultipleReplayHelpTable() = default;
  explicit MultipleReplayHelpTable(const Sheet& sheet);
  const std::vector<std::string>& GetHelpNameList(MultipleReplayEventId id) const { return dict.Get(id); }

 private:
  OrderedMap<MultipleReplayEventId, std::vector<std::string>> dict;
};

}  // namespace Manager
