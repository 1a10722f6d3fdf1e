// Following other players.
#pragma once

#include "server/base/call.h"

namespace Server {

// The draw points for a training run with a card of this player; more if the player is followed.
int DrawPointsForBorrowing(const Call& call, const std::string& friendId);

std::vector<Player*> FollowedAndOthers(const Call& call);  // the players whose cards this one can borrow

}  // namespace Server
