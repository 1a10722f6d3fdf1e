/*
 * Looks settings up by name, first in the environment and then in a text that is built into the
 * program. Arguments of the form NAME=VALUE are put into the environment, which gives them
 * precedence.
 */
#include "util/servers/build_settings.h"

#include <cstdlib>

#include "core/text.h"
#include "util/debug.h"

#pragma clang diagnostic ignored "-Wc23-extensions"

namespace Util {

// The closing 0 ends the text for string_view; the suffix adds the comma before it only if the
// embedded file isn't empty.
static constexpr char file[] = {
#embed "build_settings.txt" suffix(, )
    0};

void ReadBuildSettings(int argc, char** argv) {
  // putenv keeps the pointer instead of copying the text, so argv must stay alive and unchanged.
  for (char* argument : std::span(argv, argc))
    if (std::string_view(argument).contains('=')) putenv(argument);
}

// Replaces a setting's name at the beginning by its value: "$SERVERS/api/".
static std::string Resolve(std::string_view value) {
  if (!value.starts_with('$')) return std::string(value);
  // For "$SERVERS/api/" the slash is at 8, so the name is "SERVERS" and "/api/" is appended.
  // Without a slash the whole rest is the name.
  const size_t end = std::min(value.find('/'), value.size());
  return BuildSetting(value.substr(1, end - 1)) += value.substr(end);
}

std::string BuildSetting(std::string_view name) {
  // A value from the environment is returned as it is; a "$" is replaced only in the built-in
  // text.
  if (const char* value = std::getenv(std::string(name).c_str())) return value;
  for (const std::string_view line : Strings::Split(std::string_view(file), "\n")) {
    const size_t middle = line.find('=');
    if (middle != line.npos && Strings::Trim(line.substr(0, middle)) == name)
      return Resolve(Strings::Trim(line.substr(middle + 1)));
  }
  Debug::LogErrorFormat("no build setting is called {}", name);
  return "";
}

}  // namespace Util
