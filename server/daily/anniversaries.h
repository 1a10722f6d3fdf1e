#pragma once

#include "server/base/call.h"

namespace Server {

bool HasCelebratedToday(const Call& call);  // an anniversary, with a show before Home

}  // namespace Server
