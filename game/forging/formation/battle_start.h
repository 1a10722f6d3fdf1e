// Sends the party into its battle. When the server has decided it, the scene of its replay follows.
#pragma once

#include "data/forging/battle.h"
#include "engine/task.h"

namespace Forging {

Task<bool> StartBattle(Matchup matchup);  // false when the server refuses; the formation screen then stays

}  // namespace Forging
