// Reads the server's log of a battle in the training ground.
#pragma once

#include "data/forging/battle_log.h"

class Json;

namespace Forging {

BattleLog ReadBattleLog(const Json& log);
BattleDetail ReadBattleDetail(const Json& detail);

}  // namespace Forging
