#include "engine/guard.h"

#include "core/log.h"
#include "engine/cancel.h"
#include "engine/object.h"

static void (*reporter)(const std::exception&) = nullptr;

void SetCaughtReporter(void (*report)(const std::exception&)) { reporter = report; }

void LogCaught(const Object* where) {
  const std::string path = where ? where->Path() + ": " : "";
  try {
    throw;
  } catch (const Cancelled&) {
    // cancelled work ends quietly
  } catch (const std::exception& error) {
    Log::Error("{}{}", path, error.what());
    if (reporter) reporter(error);
  } catch (...) {
    Log::Error("{}unknown error", path);
  }
}
