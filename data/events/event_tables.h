// What the help windows need to know of events.
#pragma once

#include "core/date_time.h"
#include "core/ordered_map.h"
#include "data/ids.h"

class Sheet;

namespace Manager {

enum class EventType : int32_t { none, multipleReplayEvent = 14 };

struct EventMainInfo {
  EventId eventId{};
  MultipleReplayEventId multiple_replay_id{};  // the former event that is played again
  EventType eventType{};
};

// The events that run.
struct EventInfo {
  std::vector<EventMainInfo> list;

  // Of the first one; none without any.
  EventId GetEventId() const { return list.empty() ? EventId() : list[0].eventId; }
  EventType GetEventType() const { return list.empty() ? EventType() : list[0].eventType; }
  MultipleReplayEventId GetMultipleReplayId() const {
    return list.empty() ? MultipleReplayEventId() : list[0].multiple_replay_id;
  }
};

class EventTable {
 public:
  EventTable() = default;
  explicit EventTable(const Sheet& sheet);
  DateTime GetEventEnd(EventId id) const;            // Min for an event that there isn't
  int GetHelpNum(EventId id) const;                  // how many help pages it has
  std::vector<int> GetTopSlideNo(EventId id) const;  // those that its top screen shows

 private:
  struct Info {
    DateTime event_end;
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
  std::vector<int> GetTopSlideNo(MultipleReplayEventId id) const;

 private:
  OrderedMap<MultipleReplayEventId, std::vector<int>> dict;
};

class MultipleReplayHelpTable {
 public:
  MultipleReplayHelpTable() = default;
  explicit MultipleReplayHelpTable(const Sheet& sheet);
  std::vector<std::string> GetHelpNameList(MultipleReplayEventId id) const;

 private:
  OrderedMap<MultipleReplayEventId, std::vector<std::string>> dict;
};

}  // namespace Manager
