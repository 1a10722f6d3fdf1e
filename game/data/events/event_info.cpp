/*
 * Reads the player's events from a reply into a list, and answers questions about them against the
 * server's clock. The order of the list matters: the first entry with an id is the current event,
 * and an event counts as being in preparation only behind one that isn't over. While it fills the
 * list, the constructor also stores the extra record that the current event's type needs, such as
 * the boxes or the Caulis event. The methods below only read the list, together with the master
 * tables.
 */
#include "data/events/event_info.h"

#include "data/caulis/caulis_info.h"
#include "data/caulis/event_caulis_event_info.h"
#include "data/data_manager.h"
#include "data/events/box_gacha.h"
#include "data/events/duo_battle/duo_battle_info.h"
#include "data/events/event_tables.h"
#include "data/events/event_vote_info.h"
#include "data/events/multiple_replay_tables.h"
#include "data/items/item_tables.h"
#include "data/items/my_item.h"
#include "data/master/lookups.h"
#include "data/reply.h"
#include "resources/local_notification_manager.h"
#include "util/debug.h"
#include "util/names.h"

namespace Manager {

static bool IsDuoBattle(const EventMainInfo& event) {
  // A reprint has a type of its own, so what it really is follows from the former event that the
  // player chose. Without a choice it is no duo battle.
  if (event.eventType != EventType::multipleReplayEvent) return event.eventType == EventType::DevereruEvent;
  const EventId former = Store().multipleReplayDataTable->GetReplayEventId(event.multiple_replay_id);
  return event.multiple_replay_id != MultipleReplayEventId::none &&
         Store().eventDataTable->GetEventType(former) == EventType::DevereruEvent;
}

// ---- the reply

static EventTopInfo ReadTop(const Json& data) {
  EventTopInfo top{
      .end_time = DataManager::GetDateTimeFromJsonData(data, "event_end_time", DateTime::Min),
      .prepare_end_time = DataManager::GetDateTimeFromJsonData(data, "event_prepare_end_time", DateTime::Min)};
  // The four lists run in parallel: index i in each belongs to the same step. Every step must push
  // to all of them, with 0 for a missing id, or later steps would shift.
  for (const Json& step : data["rewards"].Items()) {
    top.reward_point.push_back(step.Int("event_pt"));
    top.reward.push_back(RewardGroupId(step.Int("reward_group_id", 0)));
    top.event_scenario_id.push_back(step.Int("event_scenario_id", 0));
    top.caulis_scenario_id.push_back(step.Int("caulis_scenario_id", 0));
  }
  return top;
}

static void StoreRecordOfType(const EventMainInfo& event, const Json& data) {
  switch (event.eventType) {
    case EventType::vote:
      return Store().event_vote_info = EventVoteInfo(data);
    case EventType::continuousBattle:
      return Debug::LogError("連戦イベントは旧イベントのため、現在は使用されるはずない");
    case EventType::boxGacha:
      return Store().event_boxgacha_info = EventBoxGachaInfo(data);
    case EventType::CaulisEvent:
    case EventType::ReplayCaulisEvent:
      Store().EventCaulisEventInfo = EventCaulisEventInfo(data);
      Store().caulis_info->dungeon_data.start_flag = data.Bool("caulis_dungeon_start_flag", false);
      if (data.Has("caulis_explore_slot_finish_time")) LocalNotificationManager::SetExploreNotification();
      return;
    default:
      // Duo battles are tested here rather than by a case, since a reprint can be one too. For a
      // reprint this reads the master tables, which must be loaded by then.
      if (IsDuoBattle(event)) Store().EventDevereruEventInfo = EventDevereruEventInfo(data);
  }
}

static EventMainInfo ReadEvent(const Json& data) {
  const auto type = EventType(data.Int("event_type", 0));
  EventMainInfo event{
      .eventId = EventId(data.Int("event_id", 0)),
      .replay_event_id = EventId(data.Int("replay_event_id", 0)),
      .multiple_replay_id = MultipleReplayEventId(data.Int("multiple_replay_id", 0)),
      .completed_multiple_replay_ids = Reply::IdsOf<MultipleReplayEventId>(data, "completed_multiple_replay_ids"),
      .bingo_stage_id = type == EventType::bingo ? data.Int("bingo_stage_id", 1) : 1,
      .eventType = type,
      .eventRewardType = EventRewardType::point,
      .contentsId = EventContentsId(data.Int("content_id", 0)),
      .actualTopInfo = ReadTop(data)};
  // The spots are read only while the event is running or being prepared, so IsResinEvent finds
  // none for one that was already over when the reply came.
  if (event.actualTopInfo.end_time > ServerNow()) event.event_spots = Reply::IdsOf<ResinId>(data, "event_spots");
  return event;
}

EventInfo::EventInfo(const Json& obj) {
  const auto add = [this](const Json& data, std::optional<int> missingId) {
    const EventMainInfo event = ReadEvent(data);
    // The first entry with an id wins. If "event" is 7 and "events" holds 7 and 8, the list
    // becomes 7, 8.
    if (!HasEventMainInfo(data.Int("event_id", missingId))) list.push_back(event);
    // Must follow the push, because GetEventId reads the list. It also runs for a repeated entry,
    // so the current event's record ends up with the data of its last copy.
    if (event.eventId == GetEventId()) StoreRecordOfType(event, data);
  };
  if (obj.Has("event")) add(obj["event"], std::nullopt);
  for (const Json& data : Reply::ItemsOf(obj, "events")) add(data, 0);
}

// ---- the current event

// Returns the first value of this field that isn't empty.
template <class Field>
static const Field& FirstSet(const std::vector<EventMainInfo>& list, Field EventMainInfo::* field) {
  // Each field is searched for on its own, so two calls with different fields can answer from
  // different events. If no event has a value, the result is that of an empty row.
  return OrEmpty(FindRowWhere(list, [&](const EventMainInfo& event) { return event.*field != Field(); })).*field;
}

int EventTopInfo::actual_point() { return Store().event_info->GetEventPointCount(); }

EventId EventInfo::GetEventId() const { return FirstSet(list, &EventMainInfo::eventId); }

bool EventInfo::IsEventHoldOrPreparation() const {
  return GetEventId() > EventId::none && IsEventHoldOrPreparation(GetEventId());
}

bool EventInfo::IsResinEvent(ResinId id) const {
  return IsEvent() && !IsEndEvent() && Contains(GetEventMainInfo(GetEventId()).event_spots, id);
}

// Looks at the type alone, so it stays true after the end, unlike the two checks below.
bool EventInfo::IsDevereruEvent() const { return IsDuoBattle(GetEventMainInfo(GetEventId())); }

bool EventInfo::IsContinuousBattleEvent() const {
  return GetEventType() == EventType::continuousBattle && !IsEndEvent(GetEventId());
}

bool EventInfo::IsCaulisEvent() const {
  const EventType type = GetEventType();
  return (type == EventType::CaulisEvent || type == EventType::ReplayCaulisEvent) && !IsEndEvent(GetEventId());
}

int EventInfo::GetBingoStageId() const { return FirstSet(list, &EventMainInfo::bingo_stage_id); }

// Event points are held as an item, so the count comes from the player's items and not from the
// event's data.
int EventInfo::GetEventPointCount() const { return Held(GetEventPointID(GetEventId())); }

// ---- replays

EventId EventInfo::GetReplayEventId() const {
  const EventMainInfo& event = GetEventMainInfo(GetEventId());
  switch (event.eventType) {
    case EventType::replayEvent:
    case EventType::ReplayCaulisEvent:
      return event.replay_event_id;
    case EventType::multipleReplayEvent:
      return Store().multipleReplayDataTable->GetReplayEventId(event.multiple_replay_id);
    default:
      return event.eventId;
  }
}

// A replay plays the music of the event it repeats: event 50 with replay_event_id 12 gives
// "event_bgm_12".
std::string EventInfo::GetReplayEventBgmName() const { return fmt::format("event_bgm_{}", int(GetReplayEventId())); }

MultipleReplayEventId EventInfo::GetMultipleReplayId() const {
  return FirstSet(list, &EventMainInfo::multiple_replay_id);
}

int EventInfo::GetCompletedMultipleCount() const {
  return int(
      FirstWith(list, &EventMainInfo::eventType, EventType::multipleReplayEvent).completed_multiple_replay_ids.size());
}

bool EventInfo::IsCompletedMultipleReplayEvent(MultipleReplayEventId id) const {
  return Contains(FirstSet(list, &EventMainInfo::completed_multiple_replay_ids), id);
}

// ---- any event

bool EventInfo::HasEventMainInfo(int id) const { return FindRow(list, &EventMainInfo::eventId, EventId(id)); }

const EventMainInfo& EventInfo::GetEventMainInfo(EventId id) const {
  return FirstWith(list, &EventMainInfo::eventId, id);
}

ItemID EventInfo::GetEventPointID(EventId id) { return Store().eventDataTable->GetEventPointItemID(id); }

// Stays true after the event has ended, so callers that want a running event must also ask
// IsEndEvent.
bool EventInfo::IsEvent(EventId id) const {
  return HasEventMainInfo(int(id)) && ServerNow() > GetEventTopInfo(id).prepare_end_time;
}

bool EventInfo::IsEndEvent(EventId id) const { return ServerNow() > GetEventTopInfo(id).end_time; }

// Not the exact opposite of IsEndEvent: at the very moment of end_time both are false, and
// GetEventIds already leaves the event out.
bool EventInfo::IsEventHoldOrPreparation(EventId id) const { return ServerNow() < GetEventTopInfo(id).end_time; }

bool EventInfo::IsEventPreparation(EventId id) const {
  bool isBehind = false;
  for (const EventMainInfo& event : list) {
    // Tested before isBehind is updated, so an event can't count as being behind itself. With 7
    // running and 8 not yet started, 8 is in preparation; once 7 is over, 8 no longer is, unless
    // another unfinished event precedes it.
    if (isBehind && event.eventId == id && !IsEvent(id)) return true;
    isBehind = isBehind || !IsEndEvent(event.eventId);
  }
  return false;
}

// ---- all events

std::vector<EventId> EventInfo::GetEventIds() const {
  return RowsWhere(ColumnOf(list, &EventMainInfo::eventId),
                   [this](EventId id) { return id != EventId::none && IsEventHoldOrPreparation(id); });
}

// The period comes from the dates of one particular item in the item table. Passing false always
// gives false.
bool EventInfo::IsOnlyEventOnTime(bool isOnlyEvent) {
  const ItemTable::Info& item = Store().item_table->GetInfo(Util::only_event_open_key);
  return isOnlyEvent && IsNowWithin(item.start, item.end);
}

}  // namespace Manager
