// The lists in content/lists/: pictures, figures, voices and sounds that are made from a row of text each.
// content/README.md describes what a row may say.
#pragma once

#include "tools/content/catalogue.h"

namespace Content {

void AddLists(Catalogue& catalogue);

}  // namespace Content
