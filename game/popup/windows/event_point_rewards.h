// The windows that announce which steps of the current event's point rewards have been reached. The server has paid
// them already.
#pragma once

#include "engine/task.h"

class Object;

Task<> ShowEventPointRewards(Object& parent, int beforeEventPoint, int afterEventPoint);     // one after another
Task<> ShowEventPointRewardList(Object& parent, int beforeEventPoint, int afterEventPoint);  // all in one window
