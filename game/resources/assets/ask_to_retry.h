#pragma once

#include <string_view>

#include "engine/task.h"

namespace Manager {

// Shows a retry dialog, which pauses the game. Returns true to try again; otherwise the game returns to the title, and
// the caller should give up. While the scene changes, or a notice that leads to the title is shown, it doesn't ask: it
// returns true after a second.
Task<bool> AskToRetry(std::string errNum, std::string description);

}  // namespace Manager
