// Which cards and mission characters have a bonus in which event, and how large it is.
#pragma once

#include "core/ordered_map.h"
#include "util/ids.h"

class Sheet;

namespace Manager {

enum class EventEffectiveType : int32_t { card = 1, mini };
enum class MissionViewMode : int32_t;

struct EventEffectiveInfo {
  int key_id = 0;  // the id of the card or mission character
  EventEffectiveType type{};
  int value = 0;        // in per cent
  int pas_value = 0;    // replaces `value` while the player holds an event pass
  int effect_type = 0;  // 11: the only type that GetEffectiveBonus counts
};
using EventBonuses = std::vector<EventEffectiveInfo>;

// The bonus of a card: its value, and as much again for each limit break. For a friend's card limit breaks don't count.
constexpr int CardBonusOf(int value, int limit_break_count, bool isFriendCard) {
  return value * (isFriendCard ? 1 : limit_break_count + 1);
}

class EventEffectiveTable {
 public:
  EventEffectiveTable() = default;
  explicit EventEffectiveTable(const Sheet& sheet);
  const OrderedMap<EventId, EventBonuses>& GetDic() const { return dict; }
  // The events in which it has a bonus; with repeats if it has several.
  std::vector<EventId> GetEventIds(int key_id, EventEffectiveType type) const;

 private:
  OrderedMap<EventId, EventBonuses> dict;
};

// The same table for reprints, in which the player repeats a former event.
class MultipleReplayEffectiveTable {
 public:
  MultipleReplayEffectiveTable() = default;
  explicit MultipleReplayEffectiveTable(const Sheet& sheet);
  const OrderedMap<MultipleReplayEventId, EventBonuses>& GetDic() const { return dict; }

 private:
  OrderedMap<MultipleReplayEventId, EventBonuses> dict;
};

// Answers questions about bonuses from these tables and the player's events and passes; it has no state of its own.
// Events that are over don't count.
//
// Functions with Caulis in their names use the tables of the Caulis event, the other Check functions the tables above.
// IsCardEvent, GetCardBonus and their variants for started events choose by the type of the current event.
struct EventEffective {
  // ---- the bonus in the first event in which the card or character has one
  bool CheckEventBonus(int key_id, EventEffectiveType type) const;
  int CheckEventBonusValue(int key_id, EventEffectiveType type) const;
  bool CheckCaulisEventBonus(int key_id, EventEffectiveType type) const;
  float CheckCaulisEventBonusValue(int key_id, EventEffectiveType type, int limit_break_count) const;
  bool IsCardEvent(int card_id) const;
  float GetCardBonus(int card_id, int limit_break_count, bool isFriendCard) const;

  // ---- the bonus in the first event of all; one in a later event doesn't count
  bool CheckEventStartedBonus(int key_id, EventEffectiveType type) const;
  float CheckStartedEventBonusValue(int key_id, EventEffectiveType type) const;
  bool CheckCaulisEventStartedBonus(int key_id, EventEffectiveType type) const;
  float CheckStartedCaulisEventBonusValue(int key_id, EventEffectiveType type, int limit_break_count) const;
  bool IsCardEventStarted(int card_id) const;
  float GetCardBonusEventStarted(int card_id, int limit_break_count, bool isFriendCard) const;
  int GetEffectiveBonus(int mission_chara_id) const;

  // ---- the bonus in an event that is being prepared
  bool IsCardEventPreparation(int card_id) const;

  // ---- the player's mission characters
  bool isMissionCharaEvent(int row_id) const;
  bool IsMissionCharaEventStarted(int row_id, MissionViewMode viewMode) const;  // viewMode: the list that asks
  bool IsMissionCharaEventPreparation(int row_id) const;

  // ---- all bonuses of an event, or of the player's choice in a reprint; none once it is over
  const EventBonuses& GetActualEventInfo(EventId id) const;
  const EventBonuses& GetActualReplayEventInfo(EventId id) const;
};

}  // namespace Manager
