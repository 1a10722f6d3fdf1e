#pragma once

#include "server/base/call.h"

namespace Server {

bool HasCelebratedToday(const Call& call);  // whether today's log-in has shown an anniversary

}  // namespace Server
