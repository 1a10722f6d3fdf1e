// What someone has who has just signed up.
#pragma once

#include "core/json.h"

Json NewPlayer();  // the reply to "game/home"
