#include "data/events/event_effective.h"

#include "data/events/event_info.h"
#include "data/events/event_tables.h"
#include "data/filters/mission_shibori.h"
#include "data/master/catalogue.h"
#include "data/mission/my_mini.h"

namespace Manager {

static const SheetOf<&DataManager::eventEffectiveTable> sheet(57);
static const SheetOf<&DataManager::multipleReplayEffectiveTable> replaySheet(89);

static EventEffectiveInfo BonusIn(const Row& row) { return {.key_id = row[2], .type = row[3]}; }

EventEffectiveTable::EventEffectiveTable(const Sheet& sheet) {
  for (const Row& row : sheet.EnabledRows()) dict[row[0]].push_back(BonusIn(row));
}

MultipleReplayEffectiveTable::MultipleReplayEffectiveTable(const Sheet& sheet) {
  for (const Row& row : sheet.EnabledRows()) dict[row[0]].push_back(BonusIn(row));
}

static bool Has(const std::vector<EventEffectiveInfo>& bonuses, int key_id, EventEffectiveType type) {
  return std::ranges::any_of(
      bonuses, [&](const EventEffectiveInfo& bonus) { return bonus.key_id == key_id && bonus.type == type; });
}

std::vector<EventId> EventEffectiveTable::GetEventIds(int key_id, EventEffectiveType type) const {
  std::vector<EventId> ids;
  for (const auto& [id, bonuses] : dict)
    if (Has(bonuses, key_id, type)) ids.push_back(id);
  return ids;
}

// ---- answers

// The former event that the player has chosen, if this is an event of former ones.
static const std::vector<EventEffectiveInfo>* BonusesOfReplay() {
  const auto& store = DataManager::Instance();
  if (store->event_info->GetEventType() != EventType::multipleReplayEvent) return nullptr;
  return &store->multipleReplayEffectiveTable->GetInfo(store->event_info->GetMultipleReplayId());
}

bool EventEffective::CheckEventBonus(int key_id, EventEffectiveType type) const {
  const auto& store = DataManager::Instance();
  const std::vector<EventId> events = store->event_info->GetEventIds();
  if (const auto* replay = BonusesOfReplay())
    return std::ranges::count(events, store->event_info->GetEventId()) > 0 && Has(*replay, key_id, type);
  return std::ranges::any_of(events,
                             [&](EventId id) { return Has(store->eventEffectiveTable->GetInfo(id), key_id, type); });
}

bool EventEffective::CheckEventStartedBonus(int key_id, EventEffectiveType type) const {
  const auto& store = DataManager::Instance();
  const std::vector<EventId> events = store->event_info->GetEventIds();
  if (events.empty()) return false;
  const auto* replay = BonusesOfReplay();
  return Has(replay ? *replay : store->eventEffectiveTable->GetInfo(events[0]), key_id, type);
}

bool EventEffective::IsMissionCharaEventStarted(int row_id, MissionViewMode viewMode) const {
  using enum MissionViewMode;
  const auto& store = DataManager::Instance();
  const auto chara = store->my_mini->GetCardInfo(row_id);
  const EventId event = chara->effective_event_id;
  const EventType type = store->event_info->GetEventMainInfo(event).eventType;
  const bool isCaulisView =
      viewMode == kyoka_select || viewMode == ichiran || viewMode == wakare || viewMode == CaulisEvent;
  if (type == EventType::continuousBattle || type == EventType::ReplayCaulisEvent ||
      (type == EventType::CaulisEvent && isCaulisView))
    return store->eventTable->IsEventDatesAndMore(event);
  return CheckEventStartedBonus(int(chara->card_id), EventEffectiveType::mini) &&
         chara->get_time >= store->eventTable->GetStartDate(store->event_info->GetEventId());
}

}  // namespace Manager
