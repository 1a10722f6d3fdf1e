#pragma once

#include <string_view>

#include "engine/task.h"

namespace Manager {

// Asks in a dialog, during which the game stands still, whether to try again, and returns true if so. Otherwise the
// game returns to the title, and the caller should give up. While the scene changes, or while the notice of a new day
// is open, it doesn't ask, but returns true after a second.
Task<bool> AskToRetry(std::string errNum, std::string description);

}  // namespace Manager
