/*
 * Adds the context's path to an error's text, if there is a context, for the LogError without one.
 */
#include "util/object_log.h"

#include "engine/object.h"

namespace Debug {

void LogError(std::string_view message, const Object* context) {
  LogError(context ? fmt::format("{} ({})", message, context->Path()) : std::string(message));
}

void LogException(const std::exception& exception, const Object* context) { LogError(exception.what(), context); }

}  // namespace Debug
