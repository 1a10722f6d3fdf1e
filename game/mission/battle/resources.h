// The figures and effects that a battle's playback needs.
#pragma once

#include "mission/battle/battle.h"

namespace Mission {

std::vector<std::string> ResourcesOf(const Battle& battle);  // the names of the files
// The files with the disaster's own effects. Call it once the files of ResourcesOf are loaded, because they name these.
std::vector<std::string> DisasterEffectsOf(const Battle& battle);

}  // namespace Mission
