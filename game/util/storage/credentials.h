// Secrets that servers have given to this device: in a file that only this user can read, never in a log.
#pragma once

namespace Util {

std::string LoadCredential(std::string_view name);  // empty if there is none of this name
void SaveCredential(std::string_view name, std::string_view value);

}  // namespace Util
