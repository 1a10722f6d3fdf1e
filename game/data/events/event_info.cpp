#include "data/events/event_info.h"

#include "data/master/lookups.h"

namespace Manager {

static DateTime Now() { return DataManager::Instance()->GetAcutalServerTime(); }

EventId EventInfo::GetEventId() const {
  const auto first =
      std::ranges::find_if(list, [](const EventMainInfo& event) { return event.eventId != EventId::none; });
  return first == list.end() ? EventId::none : first->eventId;
}

MultipleReplayEventId EventInfo::GetMultipleReplayId() const {
  for (const EventMainInfo& event : list)
    if (event.multiple_replay_id != MultipleReplayEventId::none) return event.multiple_replay_id;
  return {};
}

const EventMainInfo& EventInfo::GetEventMainInfo(EventId id) const {
  return FirstWith(list, &EventMainInfo::eventId, id);
}

bool EventInfo::IsEvent(EventId id) const {
  return std::ranges::any_of(list, [&, now = Now()](const EventMainInfo& event) {
    return event.eventId == id && now > event.actualTopInfo.prepare_end_time;
  });
}

bool EventInfo::IsEndEvent(EventId id) const { return Now() > GetEventMainInfo(id).actualTopInfo.end_time; }

bool EventInfo::IsEventHoldOrPreparation(EventId id) const {
  return Now() < GetEventMainInfo(id).actualTopInfo.end_time;
}

// Only the next event is prepared: one that stands behind an event that isn't over.
bool EventInfo::IsEventPreparation(EventId id) const {
  bool isBehind = false;
  for (const EventMainInfo& event : list) {
    if (isBehind && event.eventId == id && !IsEvent(id)) return true;
    isBehind = isBehind || !IsEndEvent(event.eventId);
  }
  return false;
}

std::vector<EventId> EventInfo::GetEventIds() const {
  std::vector<EventId> ids;
  for (const EventMainInfo& event : list)
    if (event.eventId != EventId::none && event.actualTopInfo.end_time > Now()) ids.push_back(event.eventId);
  return ids;
}

}  // namespace Manager
