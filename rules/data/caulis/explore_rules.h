// Rules of the tower's explorations that the client and the server share.
#pragma once

#include "data/caulis/explore_tables.h"
#include "data/mission/mission_character_table.h"

namespace Manager {

struct ExploreGains {
  int keys = 0, rankExp = 0, sympathy = 0;
};
// The rewards of an exploration beside its boxes. Only an exploration with the beast brings sympathy.
ExploreGains GainsOf(const CaulisExploreSlotTimeTable::SlotTimeDateInfo& time, bool withBeast, bool isBoosted);

// How many explorations of a slot still pay today; none when it has no limit.
std::optional<int> RewardsLeft(int limit, int taken);

// The beast goes only with the event's character.
bool MayExplore(const MissionCharacterTable::Info& form, bool withBeast, CharaId eventCharacter);

}  // namespace Manager
