// When the common cheer after a victory is over, the figures go on cheering one by one, until the task is cancelled.
#pragma once

#include "engine/ref.h"
#include "engine/task.h"

class Z8MiniKyara;

Task<> CheerInTurn(std::vector<Ref<Z8MiniKyara>> figures);
