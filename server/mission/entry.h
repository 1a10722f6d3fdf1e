// What all missions do when they start.
#pragma once

#include "data/items/rewards.h"
#include "server/mission/battle.h"

namespace Server {

MissionCamp PartyCamp(const Call& call, int partyNo);             // the player's party; refuses one that isn't full
void CountMission(Call& call, int partyNo);                       // counts the mission for each member of the party
std::vector<ItemID> PayMissionItems(Call& call);                  // pays and returns the body's "items", three at most
std::vector<RewardInfo> DrawCharms(const Call& call, int count);  // the items that help in missions
void ReplyScore(Call& call, int& best, int score);  // raises the player's best score if this one is higher
void ReplyMissionUser(Call& call);                  // "user", with all that the battle has changed

}  // namespace Server
