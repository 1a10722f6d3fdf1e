#pragma once

#include "data/cooking/cooking_types.h"

namespace Cooking {

// The available ingredients of this taste, in the order in which its tab shows them.
std::vector<Manager::ItemID> StuffsOf(Taste taste);

}  // namespace Cooking
