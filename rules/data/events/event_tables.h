// The events that the master data knows, whether the server announces them or not.
#pragma once

#include "core/date_time.h"
#include "core/ordered_map.h"
#include "util/ids.h"

class Sheet;

namespace Manager {

enum class EventType : int32_t;

// An event without a row reads as an empty one.
class EventTable {
 public:
  struct Info {
    std::string event_name;
    DateTime start_date;  // it enters the game's calendar, perhaps before it begins
    DateTime event_start, event_end;
    DateTime end;                   // of all that belongs to it
    int help_num = 0;               // how many help pages it has
    std::vector<int> top_slide_no;  // the slides that its top screen shows
    std::vector<std::string> event_top_background;
  };

  EventTable() = default;
  explicit EventTable(const Sheet& sheet);

  const OrderedMap<EventId, Info>& GetList() const { return dict; }
  const std::string& GetEventName(EventId id) const { return dict.Get(id).event_name; }
  int GetHelpNum(EventId id) const { return dict.Get(id).help_num; }
  const std::vector<int>& GetTopSlideNo(EventId id) const { return dict.Get(id).top_slide_no; }
  const std::vector<std::string>& GetEventTopBackgroundName(EventId id) const {
    return dict.Get(id).event_top_background;
  }
  std::string GetLotteryEventTopBackgroundName(EventId id) const;  // one at random; empty without any

  DateTime GetStartDate(EventId id) const { return dict.Get(id).start_date; }
  DateTime GetEventStart(EventId id) const { return dict.Get(id).event_start; }
  DateTime GetEventEnd(EventId id) const { return dict.Get(id).event_end; }
  DateTime GetEventCompleteEnd(EventId id) const { return dict.Get(id).end; }
  bool IsEventDates(EventId id) const;         // now lies from event_start to event_end
  bool IsEventDatesAndMore(EventId id) const;  // from start_date to event_end

 private:
  OrderedMap<EventId, Info> dict;
};

class EventDataTable {
 public:
  EventDataTable() = default;
  explicit EventDataTable(const Sheet& sheet);

  EventType GetEventType(EventId id) const;      // junbi without a row
  ItemID GetEventPointItemID(EventId id) const;  // none without a row

 private:
  struct Info {
    ItemID ItemId{};
    Manager::EventType EventType{};
  };
  OrderedMap<EventId, Info> dict;
};

}  // namespace Manager
