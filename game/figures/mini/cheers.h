// After a victory, whose cheer is over, the party goes on cheering one by one, until the task ends.
#pragma once

#include "engine/ref.h"
#include "engine/task.h"

class Z8MiniKyara;

Task<> CheerInTurn(std::vector<Ref<Z8MiniKyara>> figures);
