// The recipes that the player has seen in the recipe book, so that new ones can be marked. They are stored on this
// device.
#pragma once

namespace Cooking {

using SeenRecipes = std::vector<std::pair<int, int>>;  // pairs of dish id and taste

SeenRecipes LoadSeenRecipes();  // empty if they can't be read
void SaveSeenRecipes(const SeenRecipes& seen);

}  // namespace Cooking
