// Checks the round of events: no turn may overlap the next or leave days without an event before it.
#pragma once

#include <filesystem>

namespace Content {

// Logs each turn that doesn't begin when the one before it ends, or lies outside the round. The round repeats, so its
// first turn follows the last.
void CheckEventCalendar(const std::filesystem::path& sheets);

}  // namespace Content
