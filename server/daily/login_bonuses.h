#pragma once

#include "server/base/call.h"

namespace Server {

// The day on which a newcomer is done with the first tutorial, and all days before. Whoever has just learned to play
// wants to do so: no gift, title or headline opens a window at Home.
bool IsFirstDayOfNewcomer(const Call& call);

}  // namespace Server
