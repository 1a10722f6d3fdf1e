// The rules of explorations in the Caulis event, which client and server share. A party of awakened characters explores
// the tower for some time, and then brings back rewards.
#pragma once

#include "data/caulis/explore_tables.h"
#include "data/mission/mission_character_table.h"

namespace Manager {

struct ExploreGains {
  int keys = 0, rankExp = 0, sympathy = 0;
};
// The rewards of an exploration, apart from its treasure boxes. Only an exploration with the beast brings sympathy.
ExploreGains GainsOf(const CaulisExploreSlotTimeTable::SlotTimeDateInfo& time, bool withBeast, bool isBoosted);

// How many more explorations in a slot bring rewards today. limit: a day's number, -1: no limit; taken: today's number
// so far. Returns no value without a limit.
std::optional<int> RewardsLeft(int limit, int taken);

// Whether a character can go on explorations. The beast accompanies only the event's own character.
bool MayExplore(const MissionCharacterTable::Info& form, bool withBeast, CharaId eventCharacter);

}  // namespace Manager
