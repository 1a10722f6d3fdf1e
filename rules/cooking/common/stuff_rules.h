// The ingredients chosen for a dish, and which others can be added to them.
#pragma once

#include "data/cooking/cooking_tables.h"

namespace Cooking {

using Stuffs = std::array<Manager::ItemID, maxStuff>;  // by slot; 0: an empty slot
constexpr Manager::ItemID noStuff{0};

int CountOf(const Stuffs& set, Manager::ItemID item);
bool HasRoom(const Stuffs& set);

// Whether the item can be added to the chosen ones. Ingredients of different events don't go together, nor does a
// birthday's ingredient with any other special one. A birthday's ingredient is only for its character.
bool MayJoin(const Manager::CookingIngredientTable& table, const Stuffs& set, Manager::ItemID item,
             Manager::CharaId chara);

}  // namespace Cooking
