/*
 * Passes messages to the core log at a fixed level each, with a memory for those to be written
 * once.
 */
#include "util/debug.h"

#include <set>

namespace Debug {

void Log(std::string_view message) { ::Log::Write(::Log::Level::Info, message); }
void LogWarning(std::string_view message) { ::Log::Write(::Log::Level::Warning, message); }
void LogError(std::string_view message) { ::Log::Write(::Log::Level::Error, message); }
void LogException(const std::exception& exception) { LogError(exception.what()); }

void LogWarningOnce(const std::string& message) {
  // Outlives accounts: the program's faults.
  static std::set<std::string> told;
  // The full text is the key, so messages that differ in a number are each written.
  if (told.insert(message).second) LogWarning(message);
}

}  // namespace Debug
