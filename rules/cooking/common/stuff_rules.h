// The ingredients that are set for a dish, and which others may join them.
#pragma once

#include "data/cooking/cooking_tables.h"

namespace Cooking {

using Stuffs = std::array<Manager::ItemID, maxStuff>;  // by slot; 0 is an empty one
constexpr Manager::ItemID noStuff{0};

int CountOf(const Stuffs& set, Manager::ItemID item);
bool HasRoom(const Stuffs& set);

// By what is set already: ingredients of two events, or of a birthday and anything special, don't go together, and a
// birthday's are only for its character.
bool MayJoin(const Manager::CookingIngredientTable& table, const Stuffs& set, Manager::ItemID item,
             Manager::CharaId chara);

}  // namespace Cooking
