/*
 * Reads and saves credentials by name in one settings file, and flushes it after every change
 * instead of leaving that to the caller.
 */
#include "util/storage/credentials.h"

#include "util/storage/settings_file.h"

namespace Util {

static SettingsFile credentials("credentials.json");

std::string LoadCredential(std::string_view name) {
  const Json* value = credentials.Find(name);
  return value ? value->ToText() : "";
}

void SaveCredential(std::string_view name, std::string_view value) {
  credentials.Set(name, value);
  credentials.Flush();
}

}  // namespace Util
