// What the starts of all missions share.
#pragma once

#include "server/mission/battle.h"

namespace Server {

MissionCamp PartyCamp(const Call& call, int partyNo);  // the player's; refuses one that isn't full
std::vector<ItemID> PayMissionItems(Call& call);       // the body's "items", three at most
void ReplyMissionUser(Call& call);                     // "user", with all that the battle has changed

}  // namespace Server
