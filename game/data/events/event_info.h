// EventInfo: the timed events that the server has announced, in its order.
#pragma once

#include "core/date_time.h"
#include "data/ids.h"

namespace Manager {

enum class EventType : int32_t {
  none,
  junbi,
  normnal,
  score,
  iku,
  vote = 6,
  continuousBattle,
  miniKyara,
  raid,
  rival,
  position,
  boxGacha,
  replayEvent,
  multipleReplayEvent,  // the player chooses one of several former events
  bingo,
  CaulisEvent,
  ReplayCaulisEvent,
  DevereruEvent,
  StoryRallyEvent,
};

struct EventTopInfo {
  DateTime end_time, prepare_end_time;  // it begins when its preparation ends
};

struct EventMainInfo {
  EventId eventId{};
  MultipleReplayEventId multiple_replay_id{};  // the former event that is played again
  EventType eventType{};
  EventTopInfo actualTopInfo;
};

struct EventInfo {
  std::vector<EventMainInfo> list;

  // ---- the current event: the first
  EventId GetEventId() const;
  EventType GetEventType() const { return GetEventMainInfo(GetEventId()).eventType; }
  MultipleReplayEventId GetMultipleReplayId() const;

  // ---- any event
  const EventMainInfo& GetEventMainInfo(EventId id) const;
  bool IsEvent(EventId id) const;  // it has begun
  bool IsEndEvent(EventId id) const;
  bool IsEventHoldOrPreparation(EventId id) const;
  bool IsEventPreparation(EventId id) const;
  std::vector<EventId> GetEventIds() const;  // those that aren't over
};

}  // namespace Manager
