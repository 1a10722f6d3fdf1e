// Settings of the build: addresses, ids of the application, keys of the development servers. They are in
// build_settings.txt; an environment variable of the same name, or an argument NAME=VALUE of the program, takes
// precedence.
#pragma once

namespace Util {

std::string BuildSetting(std::string_view name);
void ReadBuildSettings(int argc, char** argv);  // call it with main's arguments, before the first BuildSetting

}  // namespace Util
