// EventInfo: the timed events that the server has announced, in its order.
//
// An event is announced with a period of preparation. It begins after prepare_end_time, and is over after end_time.
#pragma once

#include "core/date_time.h"
#include "data/events/event_types.h"
#include "util/ids.h"

class Json;

namespace Manager {

enum class EventRewardType : int32_t { none, point, ranking, box_gacha, bingo };

struct EventTopInfo {
  // The rewards for event points: parallel lists with one element for each reward. A reward may be a story.
  std::vector<RewardGroupId> reward;
  std::vector<int> event_scenario_id, caulis_scenario_id, reward_point;
  DateTime end_time, prepare_end_time;

  static int actual_point();  // the player's points in the current event
};

struct EventMainInfo {
  EventId eventId{};
  EventId replay_event_id{};  // for a replay, which is the same for all players: the former event that it repeats
  // For a reprint, in which each player chooses the former event to repeat: the choice.
  MultipleReplayEventId multiple_replay_id{};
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
  // Also replaces the record in the store that belongs to the current event's type.
  explicit EventInfo(const Json& obj);

  std::vector<EventMainInfo> list;

  // ---- the current event: the first one, even if it hasn't begun or is over
  EventId GetEventId() const;
  EventType GetEventType() const { return GetEventMainInfo(GetEventId()).eventType; }
  bool IsEvent() const { return IsEvent(GetEventId()); }        // whether it has begun, over or not
  bool IsEndEvent() const { return IsEndEvent(GetEventId()); }  // whether it is over, or there is none
  bool IsEventHoldOrPreparation() const;
  bool IsResinEvent(ResinId id) const;  // whether it is a training spot of the event that is running
  bool IsDevereruEvent() const;         // whether it is a duo battle, also as a reprint
  bool IsContinuousBattleEvent() const;
  bool IsCaulisEvent() const;
  int GetBingoStageId() const;
  int GetEventPointCount() const;

  // ---- the event whose stories, pictures and music the current one uses: itself, unless it is a replay or reprint
  EventId GetReplayEventId() const;
  std::string GetReplayEventBgmName() const;
  ItemID GetEventPointID() const { return GetEventPointID(GetReplayEventId()); }
  MultipleReplayEventId GetMultipleReplayId() const;
  int GetCompletedMultipleCount() const;
  bool IsCompletedMultipleReplayEvent(MultipleReplayEventId id) const;

  // ---- any event; unknown ones count as over
  bool HasEventMainInfo(int id) const;
  const EventMainInfo& GetEventMainInfo(EventId id) const;
  const EventTopInfo& GetEventTopInfo(EventId id) const { return GetEventMainInfo(id).actualTopInfo; }
  static ItemID GetEventPointID(EventId id);
  bool IsEvent(EventId id) const;  // whether it has begun
  bool IsEndEvent(EventId id) const;
  bool IsEventHoldOrPreparation(EventId id) const;
  bool IsEventPreparation(EventId id) const;  // it hasn't begun, and an event before it in the list isn't over yet

  // ---- all events
  std::vector<EventId> GetEventIds() const;  // the events that aren't over

  // The stories of the collaboration event OnlyEventID can be unlocked only while its key item is valid. Returns
  // whether it is valid now; false unless isOnlyEvent tells that the story belongs to that event.
  static bool IsOnlyEventOnTime(bool isOnlyEvent);
};

}  // namespace Manager
