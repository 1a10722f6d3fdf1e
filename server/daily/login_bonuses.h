#pragma once

#include "server/base/call.h"

namespace Server {

// True until the end of the day on which a newcomer finishes the first tutorial. New players want to play: until then
// no gift, title or headline opens a window at Home.
bool IsFirstDayOfNewcomer(const Call& call);

}  // namespace Server
