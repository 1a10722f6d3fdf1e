// Following other players.
#pragma once

#include "server/base/call.h"

namespace Server {

// The draw points that a training run brings for borrowing this player's card; more if the player is followed.
int DrawPointsForBorrowing(const Call& call, const std::string& friendId);

std::vector<Player*> FollowedAndOthers(const Call& call);  // the players whose cards this one can borrow

}  // namespace Server
