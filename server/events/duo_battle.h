// The duo battle, an event in which two characters fight side by side. A battle costs bracelets and brings experience;
// each new level brings event points, and some open dialogues. The bracelets are paid with a battle's result, so that a
// broken-off battle costs nothing.
#pragma once

#include "server/events/events.h"

namespace Server {

ItemID DuoBattleCurrency(const Call& call);  // the current battle's bracelets; none without a battle
void SendFirstBracelets(Call& call);         // sends bracelets for two battles, once in a turn
// Adds the members about the battle to the event's object in the home reply, if a battle can be fought now.
void DescribeDuoBattle(Call& call, Json& event);

}  // namespace Server
