#pragma once

#include "engine/task.h"

namespace Manager {

// Tells the player of a failure. True: they want another try. Otherwise the title follows, and nobody should wait.
Task<bool> AskToRetry(std::string errNum, std::string description);

}  // namespace Manager
