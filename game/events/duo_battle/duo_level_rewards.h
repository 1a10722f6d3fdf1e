// The windows that announce the rewards of new duo levels. The server has already added these rewards to the player's
// account.
#pragma once

#include "engine/task.h"

class Object;

namespace DuoBattle {

// One window for all new levels. It also shows eventPoint, the player's current event points.
Task<> ShowDuoLevelRewards(Object& parent, int formerLevel, int level, int eventPoint);
Task<> ShowEachDuoLevelReward(Object& parent, int formerLevel, int level);  // one window for each new level

}  // namespace DuoBattle
