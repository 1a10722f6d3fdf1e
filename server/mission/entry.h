// The steps that the starts of all missions share.
#pragma once

#include "data/items/rewards.h"
#include "server/mission/battle.h"

namespace Server {

MissionCamp PartyCamp(const Call& call, int partyNo);             // the player's; refuses one that isn't full
void CountMission(const Call& call, int partyNo);                 // for each of its members
std::vector<ItemID> PayMissionItems(Call& call);                  // the body's "items", three at most
std::vector<RewardInfo> DrawCharms(const Call& call, int count);  // the items that help in missions
void ReplyScore(Call& call, int& best, int score);  // raises the player's best score if this one is higher
void ReplyMissionUser(Call& call);                  // "user", with all that the battle has changed

}  // namespace Server
