// Settings of the build: addresses, ids of the application, keys of the development servers. build_settings.txt holds
// them; an environment variable of the same name, or an argument NAME=VALUE of the program, comes first.
#pragma once

namespace Util {

std::string BuildSetting(std::string_view name);
void ReadBuildSettings(int argc, char** argv);  // takes the program's arguments

}  // namespace Util
