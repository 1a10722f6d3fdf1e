// Following other players.
#pragma once

#include "server/base/call.h"

namespace Server {

int DrawPointsForBorrowing(const Call& call, const std::string& friendId);  // for a run; more for a followed player

std::vector<Player*> FollowedAndOthers(const Call& call);  // the players whose cards this one can borrow

}  // namespace Server
