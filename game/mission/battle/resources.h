// The figures and effects that a battle's playback needs.
#pragma once

#include "mission/battle/battle.h"

namespace Mission {

std::vector<std::string> ResourcesOf(const Battle& battle);
std::vector<std::string> DisasterEffectsOf(const Battle& battle);  // once the others are loaded

}  // namespace Mission
