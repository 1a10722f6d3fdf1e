// The stamp rally: its cards have stamps for chapters of the main story.
#pragma once

#include "server/base/call.h"

namespace Server {

// Grants all new stamps on open cards whose chapters have been read, and sends their rewards to the present box.
// Returns the stamps' ids.
std::vector<int> GrantStamps(Call& call);

}  // namespace Server
