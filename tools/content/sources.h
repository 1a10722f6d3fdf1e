// The assets that lie in content/ as files of their own.
#pragma once

#include "tools/content/catalogue.h"

namespace Content {

// Below art/ each folder is a package of the application. In files/ a folder is a package, and so is a file beside
// them.
void AddFolders(Catalogue& catalogue);

}  // namespace Content
