// Which source files make up which package.
#pragma once

#include <filesystem>
#include <map>

#include "core/formats/bytes.h"

namespace Content {

struct Source {
  std::string name;  // of the asset
  std::string kind;  // see core/formats/package.h; a sprite's data is still its SVG or PNG here
  std::string file;  // for messages
  Bytes data;
};

// Packages by name. In each, the asset that is named like the package comes first, the others in alphabetical order.
using Packages = std::map<std::string, std::vector<Source>>;

// Every folder that holds files is one package, named by its path.
Packages FoldersAsPackages(const std::filesystem::path& folder);

// A folder is a package; a file beside the folders is its own one, but "icon-1" and "icon-2" share "icon_spr".
Packages FilesAsPackages(const std::filesystem::path& folder);

// Adds a picture for each name of the list that nobody has drawn. A row of it: card_icon_{1..20},160,160
void AddStandIns(const std::filesystem::path& list, Packages& packages);

}  // namespace Content
