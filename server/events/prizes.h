// Pays the prizes of an event's draws.
#pragma once

#include "server/base/call.h"

namespace Server {

// Items that have room come at once; all else goes to the present box, as the reply's "box_presents".
void PayPrize(Call& call, RewardGroupId group, std::string_view title);

}  // namespace Server
