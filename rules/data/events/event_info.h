// EventInfo: the timed events that the server has announced, in its order.
//
// An event has begun strictly after its preparation, and has ended strictly after its end.
#pragma once

#include "core/date_time.h"
#include "util/ids.h"

class Json;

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

enum class EventRewardType : int32_t { none, point, ranking, box_gacha, bingo };
enum class EventContentsId : int32_t { none, ikusei, kunren, yakusai };

struct EventTopInfo {
  // One element for each step of the point rewards: the reward, and the points that it takes.
  std::vector<RewardGroupId> reward;
  std::vector<int> event_scenario_id, caulis_scenario_id, reward_point;
  DateTime end_time, prepare_end_time;

  static int actual_point();  // the player's points in the current event
};

struct EventMainInfo {
  EventId eventId{};
  EventId replay_event_id{};                   // for a replay: the event that it repeats
  MultipleReplayEventId multiple_replay_id{};  // for a reprint: the player's choice
  std::vector<MultipleReplayEventId> completed_multiple_replay_ids;
  int bingo_stage_id = 0;
  EventType eventType{};
  EventRewardType eventRewardType{};
  EventContentsId contentsId{};
  std::vector<ResinId> event_spots;
  EventTopInfo actualTopInfo;
};

struct EventInfo {
  EventInfo() = default;
  explicit EventInfo(const Json& obj);
  static EventMainInfo SetEventInfo(const Json& data);  // also replaces the store's record of its type

  std::vector<EventMainInfo> list;

  // ---- the current event: the first, whatever its period
  EventId GetEventId() const;
  EventType GetEventType() const { return GetEventMainInfo(GetEventId()).eventType; }
  bool IsEventHoldOrPreparation() const;
  bool IsResinEvent(ResinId id) const;  // this is one of its training spots, and events are on
  bool IsDevereruEvent() const;         // also as a reprint
  bool IsContinuousBattleEvent() const;
  bool IsCaulisEvent() const;
  int GetBingoStageId() const;
  int GetEventPointCount() const;

  // ---- the event whose stories, pictures and music it uses: itself, unless it replays another
  EventId GetReplayEventId() const;
  std::string GetReplayEventBgmName() const;
  ItemID GetEventPointID() const { return GetEventPointID(GetReplayEventId()); }
  MultipleReplayEventId GetMultipleReplayId() const;
  int GetCompletedMultipleCount() const;
  bool IsCompletedMultipleReplayEvent(MultipleReplayEventId id) const;

  // ---- any event; one that isn't listed has ended
  bool HasEventMainInfo(int id) const;
  const EventMainInfo& GetEventMainInfo(EventId id) const;
  const EventTopInfo& GetEventTopInfo(EventId id) const { return GetEventMainInfo(id).actualTopInfo; }
  static ItemID GetEventPointID(EventId id);
  bool IsEvent(EventId id) const;  // it has begun
  bool IsEndEvent(EventId id) const;
  bool IsEventHoldOrPreparation(EventId id) const;
  bool IsEventPreparation(EventId id) const;  // only behind an event that hasn't ended

  // ---- all events
  bool IsEvent() const;                      // one has begun
  bool IsEndEvent() const;                   // one has ended, or there is none
  std::vector<EventId> GetEventIds() const;  // the events that aren't over

  // For the one collaboration whose stories can be read only while its item is valid.
  static bool IsOnlyEventOnTime(bool isOnlyEvent);
};

}  // namespace Manager
