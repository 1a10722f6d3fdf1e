// Following other players.
#pragma once

#include "server/base/call.h"

namespace Server {

int DrawPointsForBorrowing(const Call& call, const std::string& friendId);  // for a run; more from a followed player

std::vector<Player*> FollowedAndOthers(const Call& call);  // whose cards the player can borrow

}  // namespace Server
