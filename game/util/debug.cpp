/*
 * Sends messages to the developer log at three levels, all through Write, which adds the object's
 * path when there is a context. Exceptions are logged as errors with their what() text.
 */
#include "util/debug.h"

#include <set>

#include "engine/object.h"

namespace Debug {

static void Write(::Log::Level level, std::string_view message, const Object* context) {
  ::Log::Write(level, context ? fmt::format("{} ({})", message, context->Path()) : std::string(message));
}

void Log(std::string_view message, const Object* context) { Write(::Log::Level::Info, message, context); }
void LogWarning(std::string_view message, const Object* context) { Write(::Log::Level::Warning, message, context); }
void LogError(std::string_view message, const Object* context) { Write(::Log::Level::Error, message, context); }

void LogException(const std::exception& exception, const Object* context) {
  Write(::Log::Level::Error, exception.what(), context);
}

void LogWarningOnce(const std::string& message) {
  static std::set<std::string> told;
  // insert reports whether the text is new. Messages are compared whole, so two that differ in one
  // number are both logged.
  if (told.insert(message).second) LogWarning(message);
}

}  // namespace Debug
