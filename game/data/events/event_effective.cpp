/*
 * Answers whether a card or mission character has a bonus in the player's events, and how large it
 * is. A question first settles on an event, either the first open one that lists the card or
 * simply the first one, and then looks up the bonus there. Which tables it reads depends on the
 * current event: a reprint uses those of the chosen former event, and the Caulis kind goes through
 * a value id and the number of limit breaks. Nothing is kept between calls, so an answer can
 * change with the clock, the event list or the player's pass.
 */
#include "data/events/event_effective.h"

#include "core/contains.h"
#include "data/caulis/event_tables.h"
#include "data/data_manager.h"
#include "data/events/event_info.h"
#include "data/events/event_tables.h"
#include "data/filters/mission_shibori.h"
#include "data/master/lookups.h"
#include "data/mission/my_mini.h"
#include "data/shops/passes.h"

namespace Manager {

using Bonus = EventEffectiveInfo;
using enum EventEffectiveType;

// ---- finding a bonus

static const EventInfo& Events() { return *Store().event_info; }
static bool IsReprint() { return Events().GetEventType() == EventType::multipleReplayEvent; }

// Whether the current event takes its bonuses from the Caulis tables.
static bool IsCaulisStyle() {
  // Continuous battles belong here too, although their name doesn't say so.
  const EventType type = Events().GetEventType();
  return type == EventType::continuousBattle || type == EventType::CaulisEvent || type == EventType::ReplayCaulisEvent;
}

const EventBonuses& EventEffective::GetActualEventInfo(EventId id) const {
  const auto& all = Store().eventEffectiveTable->GetDic();
  return Events().IsEventHoldOrPreparation(id) ? all.Get(id) : all.None();
}

// The id only decides whether the event is still open. The bonuses are filed under the reprint
// that the player has chosen, not under the event's own id.
const EventBonuses& EventEffective::GetActualReplayEventInfo(EventId id) const {
  const auto& all = Store().multipleReplayEffectiveTable->GetDic();
  return Events().IsEventHoldOrPreparation(id) ? all.Get(Events().GetMultipleReplayId()) : all.None();
}

static const EventBonuses& BonusesOf(EventId event) {
  return IsReprint() ? EventEffective().GetActualReplayEventInfo(event) : EventEffective().GetActualEventInfo(event);
}

static bool HasBonus(EventId event, int key_id, EventEffectiveType type) {
  return FindRow(BonusesOf(event), &Bonus::key_id, key_id, &Bonus::type, type);
}

static ManaShopProductType EventPass() { return Store().valid_passes_info->GetProductType(); }
static int BonusIn(EventId event, int key_id, EventEffectiveType type) {
  return BonusOf(BonusesOf(event), key_id, type, EventPass());
}

// Goes through the open events in the order of the player's list, and gives EventId::none if none
// is wanted.
static EventId FirstOpenEvent(auto isWanted) {
  const std::vector<EventId> open = Events().GetEventIds();
  const auto event = std::ranges::find_if(open, isWanted);
  return event == open.end() ? EventId::none : *event;
}
static EventId FirstOpenEvent() { return FirstOpenEvent(anyRow); }

// Returns the event whose bonus counts for the card or character: the first open one that has any.
static EventId CurrentEventOf(int key_id, EventEffectiveType type) {
  // In a reprint the bonuses don't depend on which open event is asked about, so there is nothing
  // to search for. The event returned may therefore have no bonus for this card.
  if (IsReprint()) return Events().GetEventId();
  return FirstOpenEvent([=](EventId event) { return HasBonus(event, key_id, type); });
}

// ---- the Caulis tables: a bonus for each limit break

// Returns the first open event in which the card or character has a bonus.
static EventId CaulisEventOf(int key_id, EventEffectiveType type) {
  // The table says which events list the card, but the order of the player's events decides which
  // of them counts.
  const std::vector<EventId> listed = Store().caulisEventEffective->GetEventIds(key_id, type);
  return FirstOpenEvent([&](EventId event) { return Contains(listed, event); });
}

// 0 stands for no bonus, and the Check functions compare with it. The test for an open event is
// needed because some callers pass the current event without checking its dates.
static int CaulisValueId(EventId event, int key_id, EventEffectiveType type) {
  if (event == EventId::none || !Events().IsEventHoldOrPreparation(event)) return 0;
  return Store().caulisEventEffective->GetCardEffectValueId(key_id, type, event);
}

static float CaulisBonus(EventId event, int key_id, EventEffectiveType type, int limit_break_count) {
  return Store().caulisEventEffectValue->GetPercent(CaulisValueId(event, key_id, type), limit_break_count);
}

// ---- in the first event that lists it

bool EventEffective::CheckEventBonus(int key_id, EventEffectiveType type) const {
  // The second look is needed because CurrentEventOf returns a reprint's event without checking
  // that it lists the card.
  return HasBonus(CurrentEventOf(key_id, type), key_id, type);
}
int EventEffective::CheckEventBonusValue(int key_id, EventEffectiveType type) const {
  return BonusIn(CurrentEventOf(key_id, type), key_id, type);
}
bool EventEffective::CheckCaulisEventBonus(int key_id, EventEffectiveType type) const {
  return CaulisValueId(CaulisEventOf(key_id, type), key_id, type) != 0;
}
float EventEffective::CheckCaulisEventBonusValue(int key_id, EventEffectiveType type, int limit_break_count) const {
  return CaulisBonus(CaulisEventOf(key_id, type), key_id, type, limit_break_count);
}

bool EventEffective::IsCardEvent(int card_id) const {
  return IsCaulisStyle() ? CheckCaulisEventBonus(card_id, card) : CheckEventBonus(card_id, card);
}

float EventEffective::GetCardBonus(int card_id, int limit_break_count, bool isFriendCard) const {
  // A friend's card counts here as one without limit breaks, whatever it really has.
  // GetCardBonusEventStarted treats friends differently: it uses the real number and caps the
  // result.
  if (IsCaulisStyle()) return CheckCaulisEventBonusValue(card_id, card, isFriendCard ? 0 : limit_break_count);
  return float(CardBonusOf(CheckEventBonusValue(card_id, card), limit_break_count, isFriendCard));
}

// ---- in the first event of all

bool EventEffective::CheckEventStartedBonus(int key_id, EventEffectiveType type) const {
  return HasBonus(FirstOpenEvent(), key_id, type);
}
float EventEffective::CheckStartedEventBonusValue(int key_id, EventEffectiveType type) const {
  return float(BonusIn(FirstOpenEvent(), key_id, type));
}
bool EventEffective::CheckCaulisEventStartedBonus(int key_id, EventEffectiveType type) const {
  // GetEventId may name an event that is over. CaulisValueId then gives 0 and doesn't move on to a
  // later open event, whereas CheckEventStartedBonus starts from the first open one.
  return CaulisValueId(Events().GetEventId(), key_id, type) != 0;
}
float EventEffective::CheckStartedCaulisEventBonusValue(int key_id, EventEffectiveType type,
                                                        int limit_break_count) const {
  return CaulisBonus(Events().GetEventId(), key_id, type, limit_break_count);
}

bool EventEffective::IsCardEventStarted(int card_id) const {
  return IsCaulisStyle() ? CheckCaulisEventStartedBonus(card_id, card) : CheckEventStartedBonus(card_id, card);
}

float EventEffective::GetCardBonusEventStarted(int card_id, int limit_break_count, bool isFriendCard) const {
  if (!IsCaulisStyle())
    return float(CardBonusOf(BonusIn(FirstOpenEvent(), card_id, card), limit_break_count, isFriendCard));
  const float bonus = CheckStartedCaulisEventBonusValue(card_id, card, limit_break_count);
  // With a limit of 20, a bonus of 30 counts as 20 on a friend's card and as 30 on the player's
  // own; a bonus of 15 stays 15 on both.
  return isFriendCard ? std::min(bonus, float(Store().caulisGlobalTable->GetCaulisFriendTokkouLimit())) : bonus;
}

int EventEffective::GetEffectiveBonus(int mission_chara_id) const {
  const EventBonuses& bonuses = BonusesOf(Events().GetEventId());
  return CharacterBonusOf(bonuses, MissionCharaId(mission_chara_id), IsReprint(), EventPass());
}

// ---- in an event that is being prepared

bool EventEffective::IsCardEventPreparation(int card_id) const {
  // The first event in preparation that the table lists for the card decides the answer; later
  // ones aren't looked at.
  for (const EventId event : Store().eventEffectiveTable->GetEventIds(card_id, card))
    if (Events().IsEventPreparation(event)) return event != EventId::none && HasBonus(event, card_id, card);
  return false;
}

// ---- the player's mission characters

bool EventEffective::isMissionCharaEvent(int row_id) const {
  return Store().my_mini->GetCardInfo(row_id)->IsMissionCharaEvent();
}

bool EventEffective::IsMissionCharaEventPreparation(int row_id) const {
  return Store().my_mini->GetCardInfo(row_id)->IsMissionCharaEventPreparation();
}

bool EventEffective::IsMissionCharaEventStarted(int row_id, MissionViewMode viewMode) const {
  using enum MissionViewMode;
  const DataManager& store = Store();
  const auto chara = store.my_mini->GetCardInfo(row_id);
  const EventId event = chara->effective_event_id;
  // This is the type of the event stored with the character, which needn't be the current event.
  const EventType type = store.event_info->GetEventMainInfo(event).eventType;
  const bool isCaulisView =
      viewMode == kyoka_select || viewMode == ichiran || viewMode == wakare || viewMode == CaulisEvent;
  // The view matters only for CaulisEvent. In the listed views the dates of the character's own
  // event suffice; in other views such a character must pass the stricter test at the end.
  if (type == EventType::continuousBattle || type == EventType::ReplayCaulisEvent ||
      (type == EventType::CaulisEvent && isCaulisView))
    return store.eventTable->IsEventDatesAndMore(event);
  // The character needs a bonus in the first open event, and must have been obtained no earlier
  // than the start of the current event.
  return CheckEventStartedBonus(int(chara->card_id), EventEffectiveType::mini) &&
         chara->get_time >= store.eventTable->GetStartDate(store.event_info->GetEventId());
}

}  // namespace Manager
