// The events that the master data knows, whether the server announces them or not.
#pragma once

#include "core/date_time.h"
#include "core/ordered_map.h"
#include "util/ids.h"

class Sheet;

namespace Manager {

enum class EventType : int32_t;

// For an unknown event, lookups return empty values.
class EventTable {
 public:
  struct Info {
    std::string event_name;
    DateTime start_date;  // from then on, newly awakened characters have the event's bonus; may be before event_start
    DateTime event_start, event_end;
    DateTime end;                   // when everything that belongs to the event closes
    int help_num = 0;               // how many help pages it has
    std::vector<int> top_slide_no;  // the numbers of the slides that its top screen shows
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
  bool IsEventDates(EventId id) const;         // whether now is between event_start and event_end
  bool IsEventDatesAndMore(EventId id) const;  // whether now is between start_date and event_end

 private:
  OrderedMap<EventId, Info> dict;
};

class EventDataTable {
 public:
  EventDataTable() = default;
  explicit EventDataTable(const Sheet& sheet);

  EventType GetEventType(EventId id) const;      // junbi (preparation) for an unknown event
  ItemID GetEventPointItemID(EventId id) const;  // none for an unknown event

 private:
  struct Info {
    ItemID ItemId{};
    Manager::EventType EventType{};
  };
  OrderedMap<EventId, Info> dict;
};

}  // namespace Manager
