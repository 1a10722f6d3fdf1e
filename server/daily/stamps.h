// The stamp rally.
#pragma once

#include "server/base/call.h"

namespace Server {

// Grants the stamps of the open cards whose chapters have been read, with their rewards as presents. Returns their ids.
std::vector<int> GrantStamps(Call& call);

}  // namespace Server
