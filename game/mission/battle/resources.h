// The figures and effects that a battle's playback needs.
#pragma once

#include "mission/battle/battle.h"

namespace Mission {

std::vector<std::string> ResourcesOf(const Battle& battle);
// Only after those of ResourcesOf are loaded, which name the disaster's effects.
std::vector<std::string> DisasterEffectsOf(const Battle& battle);

}  // namespace Mission
