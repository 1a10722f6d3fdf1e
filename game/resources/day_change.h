#pragma once

namespace Manager {

// Returns whether the notice of a new day is open. Until it has led to the title, nothing new may begin.
bool IsDayOver();

}  // namespace Manager
