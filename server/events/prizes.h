// Pays the prizes of an event's draws.
#pragma once

#include "server/base/call.h"

namespace Server {

// Grants items that the player has room for at once; all else goes to the present box, and into "box_presents".
void PayPrize(Call& call, RewardGroupId group, std::string_view title);

}  // namespace Server
