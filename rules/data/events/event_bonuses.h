// Which cards and mission characters have a bonus in which event, and how large it is.
#pragma once

#include "core/ordered_map.h"
#include "util/ids.h"

class Sheet;

namespace Manager {

enum class EventEffectiveType : int32_t { card = 1, mini };
enum class ManaShopProductType : int32_t;

struct EventEffectiveInfo {
  int key_id = 0;  // the id of the card or mission character
  EventEffectiveType type{};
  int value = 0;        // in per cent
  int pas_value = 0;    // replaces `value` while the player holds an event pass
  int effect_type = 0;  // 11: the only one that CharacterBonusOf counts
};
using EventBonuses = std::vector<EventEffectiveInfo>;

// Both in per cent, from the bonuses of one event; 0 without one. eventPass: see event_passes.h.
int BonusOf(const EventBonuses& bonuses, int key_id, EventEffectiveType type, ManaShopProductType eventPass);
// What a mission character's parameters gain in battles. isReprint: the bonuses are those of a reprint.
int CharacterBonusOf(const EventBonuses& bonuses, MissionCharaId character, bool isReprint,
                     ManaShopProductType eventPass);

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

}  // namespace Manager
