// What comes of cooking: which dish, and how it tastes. The client never foresees it.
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

// With the cookware at this level. Charcoal when nothing can be made of it, or when it holds what the dish refuses.
Dish Cook(const Call& call, Cooking::Cooktool tool, int level, const std::vector<ItemID>& ingredients);

// No recipe for it is ever released.
bool IsRecipe(Cooking::FoodId food);

}  // namespace Server
