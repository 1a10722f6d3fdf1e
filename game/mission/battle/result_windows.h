// The windows that follow a battle's result: a new rank in the sage league, points of the event with the rewards that
// they reach, and the next disaster.
#pragma once

#include "engine/ref.h"
#include "engine/task.h"
#include "util/ids.h"

class Object;

namespace Mission {

Task<> ShowResultWindows(Ref<Object> parent, Manager::CharaId leader);

}  // namespace Mission
