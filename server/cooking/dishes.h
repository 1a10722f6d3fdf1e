// The result of cooking: the dish and its taste. The client can't predict it.
#pragma once

#include "data/cooking/cooking_types.h"
#include "server/base/call.h"

namespace Server {

struct Dish {
  Cooking::FoodId food{};
  Cooking::Taste taste{};
  bool operator==(const Dish&) const = default;
};

using Cooking::charcoal;

// `level` is the cookware's. Returns charcoal when the ingredients make no dish, or when the dish refuses one of them.
Dish Cook(const Call& call, Cooking::Cooktool tool, int level, const std::vector<ItemID>& ingredients);

// Whether the dish has a recipe; charcoal has none.
bool IsRecipe(Cooking::FoodId food);

}  // namespace Server
