// The dishes that the player has seen in the recipe list. This device remembers them.
#pragma once

namespace Cooking {

using SeenRecipes = std::vector<std::pair<int, int>>;  // dish and taste

SeenRecipes LoadSeenRecipes();  // none if they can't be read
void SaveSeenRecipes(const SeenRecipes& seen);

}  // namespace Cooking
