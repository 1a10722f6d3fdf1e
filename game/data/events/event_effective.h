// Which cards and mission characters have a bonus in the player's events.
#pragma once

#include "data/events/event_bonuses.h"

namespace Manager {

enum class MissionViewMode : int32_t;

// Answers questions about bonuses from the tables and the player's events and passes; it has no state of its own.
// Events that are over don't count.
//
// Functions with Caulis in their names use the tables of the Caulis event, the other Check functions those of
// event_bonuses.h. IsCardEvent, GetCardBonus and their variants for started events choose by the type of the current
// event.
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
