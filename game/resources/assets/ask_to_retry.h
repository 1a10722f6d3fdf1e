#pragma once

#include <string_view>

#include "engine/task.h"

namespace Manager {

// Shows a retry dialog, behind which the game stands still. True: they want another try. Otherwise the title follows,
// and nobody should wait. While the scene changes, and below a notice that leads to the title, nobody is asked: the
// next try comes by itself.
Task<bool> AskToRetry(std::string errNum, std::string description);

}  // namespace Manager
