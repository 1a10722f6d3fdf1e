// After a victory all figures cheer together. Start this task when that is over: it makes them go on one by one, until
// it is cancelled.
#pragma once

#include "engine/ref.h"
#include "engine/task.h"

class Z8MiniKyara;

Task<> CheerInTurn(std::vector<Ref<Z8MiniKyara>> figures);
