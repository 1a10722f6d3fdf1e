// Checks what sheets refer to: rows of other sheets, pictures, sounds, scripts and pages. The files sheets/*.refs say
// what must exist; content/README.md describes their form.
#pragma once

#include <filesystem>
#include <map>
#include <set>
#include <string>
#include <vector>

#include "core/date_time.h"

namespace Content {

class Catalogue;

// The names of all assets, by kind ("picture", "sound"). A .refs line that names another kind is a fault.
using AssetNames = std::map<std::string, std::set<std::string>, std::less<>>;
AssetNames AssetNamesOf(const Catalogue& catalogue);

// Logs each reference that leads nowhere, with its file, row and column, or to what isn't there as long as the row is.
void CheckReferences(const std::filesystem::path& sheets, const AssetNames& assets, DateTime now);

}  // namespace Content
