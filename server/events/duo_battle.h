// The duo battle: it costs bracelets and brings experience; each new level brings event points, and some open
// dialogues. A battle is paid with its result, so one that never gets there costs nothing.
#pragma once

#include "server/events/events.h"

namespace Server {

ItemID DuoBattleCurrency(const Call& call);  // of the one that can be fought now; none without one
void SendFirstBracelets(Call& call);         // enough for two battles, once in a turn
void DescribeDuoBattle(Call& call,
                       Json& event);  // its members of the event's object; none unless one can be fought now

}  // namespace Server
