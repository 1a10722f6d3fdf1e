// Pays the prizes of an event's draws.
#pragma once

#include "server/base/call.h"

namespace Server {

// Grants items that the player has room for at once. All else goes to the present box, under this title, and into the
// reply's "box_presents".
void PayPrize(Call& call, RewardGroupId group, std::string_view title);

}  // namespace Server
