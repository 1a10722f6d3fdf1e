// Reduces the stage commands of a skipped passage to those whose effect is still seen at its end.
#pragma once

#include "story/script/commands.h"

namespace story {

using SkippedCommands = std::vector<std::pair<std::string, Command>>;  // with the names of their types
using WasDisplayed = std::function<bool(std::string_view commandType, const std::string& name)>;  // before the skip

SkippedCommands ReduceSkipped(SkippedCommands commands, const WasDisplayed& wasDisplayed);

}  // namespace story
