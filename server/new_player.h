// What someone has who has just signed up.
#pragma once

#include "core/json.h"

namespace Server {

Json NewPlayer();  // the reply to "game/home"

}  // namespace Server
