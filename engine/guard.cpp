#include "engine/guard.h"

#include "core/log.h"
#include "engine/cancel.h"
#include "engine/object.h"

void LogCaught(const Object* where) {
  const std::string path = where ? where->Path() + ": " : "";
  try {
    throw;
  } catch (const Cancelled&) {
    // cancelled work ends quietly
  } catch (const std::exception& error) {
    Log::Error("{}{}", path, error.what());
  } catch (...) {
    Log::Error("{}unknown error", path);
  }
}
