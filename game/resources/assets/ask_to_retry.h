#pragma once

#include <string_view>

#include "engine/task.h"

namespace Manager {

// Shows a retry dialog. True: they want another try. Otherwise the title follows, and nobody should wait.
Task<bool> AskToRetry(std::string errNum, std::string description);

}  // namespace Manager
