#pragma once

#include <string_view>

#include "engine/task.h"

namespace Manager {

// What to tell when a file can't be written.
inline constexpr std::string_view diskFullText =
    "端末の空き容量が不足しています。\n十分な容量を確保してから、再度お試しください。";

// Shows a retry dialog. True: they want another try. Otherwise the title follows, and nobody should wait.
Task<bool> AskToRetry(std::string errNum, std::string description);

}  // namespace Manager
