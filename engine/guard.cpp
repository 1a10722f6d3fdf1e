#include "engine/guard.h"

#include <set>

#include "core/log.h"
#include "core/stack_trace.h"
#include "engine/cancel.h"
#include "engine/object.h"

static void (*reporter)(const std::exception&) = nullptr;

void SetCaughtReporter(void (*report)(const std::exception&)) { reporter = report; }

// Returns the stack trace only for the first error with this message. An update that throws does so in every frame, and
// looking up the lines takes longer than a frame.
static std::string FirstTraceOf(const std::string& message, const std::exception& error) {
  static std::set<std::string> told;
  return told.insert(message).second ? StackTrace::Of(error) : "";
}

void LogCaught(const Object* where) {
  const std::string path = where ? where->Path() + ": " : "";
  try {
    throw;
  } catch (const Cancelled&) {
    // cancelled work ends quietly
  } catch (const std::exception& error) {
    const std::string message = path + error.what();
    Log::Error("{}{}", message, FirstTraceOf(message, error));
    if (reporter) reporter(error);
  } catch (...) {
    Log::Error("{}unknown error", path);
  }
}
