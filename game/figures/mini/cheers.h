// Makes the figures cheer one after another until the task is cancelled. Start it when their common cheer after a
// victory is over.
#pragma once

#include "engine/ref.h"
#include "engine/task.h"

class Z8MiniKyara;

Task<> CheerInTurn(std::vector<Ref<Z8MiniKyara>> figures);
