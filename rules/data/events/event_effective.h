// Which cards and mission characters have a bonus in which event, and how large it is.
#pragma once

#include "core/ordered_map.h"
#include "util/ids.h"

class Sheet;

namespace Manager {

enum class EventEffectiveType : int32_t { card = 1, mini };
enum class MissionViewMode : int32_t;

struct EventEffectiveInfo {
  int key_id = 0;  // of the card or mission character
  EventEffectiveType type{};
  int value = 0;
  int pas_value = 0;  // in its place while the player holds an event pass
  int effect_type = 0;
};
using EventBonuses = std::vector<EventEffectiveInfo>;

// A card adds its value once more for each limit break, a friend's card only once.
constexpr int CardBonusOf(int value, int limit_break_count, bool isFriendCard) {
  return value * (isFriendCard ? 1 : limit_break_count + 1);
}

class EventEffectiveTable {
 public:
  EventEffectiveTable() = default;
  explicit EventEffectiveTable(const Sheet& sheet);
  const OrderedMap<EventId, EventBonuses>& GetDic() const { return dict; }
  std::vector<EventId> GetEventIds(int key_id, EventEffectiveType type) const;  // one for each bonus that it has

 private:
  OrderedMap<EventId, EventBonuses> dict;
};

// The same for former events that are played again.
class MultipleReplayEffectiveTable {
 public:
  MultipleReplayEffectiveTable() = default;
  explicit MultipleReplayEffectiveTable(const Sheet& sheet);
  const OrderedMap<MultipleReplayEventId, EventBonuses>& GetDic() const { return dict; }

 private:
  OrderedMap<MultipleReplayEventId, EventBonuses> dict;
};

// Answers from these tables and the player's events and passes; it has no state. Only events that aren't over count.
struct EventEffective {
  // ---- in the first event that lists the card or character
  bool CheckEventBonus(int key_id, EventEffectiveType type) const;
  int CheckEventBonusValue(int key_id, EventEffectiveType type) const;
  bool CheckCaulisEventBonus(int key_id, EventEffectiveType type) const;
  float CheckCaulisEventBonusValue(int key_id, EventEffectiveType type, int limit_break_count) const;
  bool IsCardEvent(int card_id) const;
  float GetCardBonus(int card_id, int limit_break_count, bool isFriendCard) const;

  // ---- in the first event of all
  bool CheckEventStartedBonus(int key_id, EventEffectiveType type) const;
  float CheckStartedEventBonusValue(int key_id, EventEffectiveType type) const;
  bool CheckCaulisEventStartedBonus(int key_id, EventEffectiveType type) const;
  float CheckStartedCaulisEventBonusValue(int key_id, EventEffectiveType type, int limit_break_count) const;
  bool IsCardEventStarted(int card_id) const;
  float GetCardBonusEventStarted(int card_id, int limit_break_count, bool isFriendCard) const;
  int GetEffectiveBonus(int mission_chara_id) const;

  // ---- in an event that is being prepared
  bool IsCardEventPreparation(int card_id) const;

  // ---- the player's mission characters
  bool isMissionCharaEvent(int row_id) const;
  bool IsMissionCharaEventStarted(int row_id, MissionViewMode viewMode) const;
  bool IsMissionCharaEventPreparation(int row_id) const;

  // ---- all bonuses of an event, or of the player's choice in a reprint; none once it is over
  const EventBonuses& GetActualEventInfo(EventId id) const;
  const EventBonuses& GetActualReplayEventInfo(EventId id) const;
};

}  // namespace Manager
