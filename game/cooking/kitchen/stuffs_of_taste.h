#pragma once

#include "data/cooking/cooking_types.h"

namespace Cooking {

std::vector<Manager::ItemID> StuffsOf(Taste taste);  // the released ingredients, in the order of their tab

}  // namespace Cooking
