// The windows that announce what new duo levels have brought. The server has paid it already.
#pragma once

#include "engine/task.h"

class Object;

namespace DuoBattle {

Task<> ShowDuoLevelRewards(Object& parent, int formerLevel, int level, int eventPoint);  // all levels in one list
Task<> ShowEachDuoLevelReward(Object& parent, int formerLevel, int level);               // one window a level

}  // namespace DuoBattle
