// Reduces the commands of a skipped part of a story to those that still have a visible effect at its end.
#pragma once

#include "story/script/commands.h"

namespace story {

using SkippedCommands = std::vector<std::pair<std::string, Command>>;  // each command with the name of its type
// Returns whether the picture, character or effect with this name was visible before the skip. The type of the commands
// that control it tells which of these it is.
using WasDisplayed = std::function<bool(std::string_view commandType, const std::string& name)>;

SkippedCommands ReduceSkipped(SkippedCommands commands, const WasDisplayed& wasDisplayed);

}  // namespace story
