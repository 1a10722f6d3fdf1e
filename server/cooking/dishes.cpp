#include "server/cooking/dishes.h"

#include "core/contains.h"
#include "data/cooking/cooking_tables.h"

namespace Server {

using namespace Cooking;

namespace {

// The ingredients that are left without the `used` ones; nothing if one of these is missing.
std::optional<std::vector<ItemID>> Without(std::vector<ItemID> ingredients, const std::vector<ItemID>& used) {
  for (const ItemID item : used) {
    const auto found = std::ranges::find(ingredients, item);
    if (found == ingredients.end()) return {};
    ingredients.erase(found);
  }
  return ingredients;
}

// A main taste counts twice. Among equals the one that was added first wins.
Taste TasteOf(const Call& call, const std::vector<ItemID>& additions) {
  std::vector<std::pair<Taste, int>> points;
  const auto add = [&](Taste taste, int count) {
    if (taste == Taste::All) return;
    const auto found = std::ranges::find(points, taste, &std::pair<Taste, int>::first);
    found == points.end() ? void(points.emplace_back(taste, count)) : void(found->second += count);
  };
  for (const ItemID item : additions) {
    const auto& row = call.Master<CookingIngredientTable>().GetInfo(item);
    add(row.taste, 2);
    add(row.second_taste, 1);
  }
  if (points.empty()) return Taste::Basic;
  return std::ranges::max_element(points, {}, &std::pair<Taste, int>::second)->first;
}

}  // namespace

bool IsRecipe(FoodId food) { return food != charcoal; }

Dish Cook(const Call& call, Cooktool tool, int level, const std::vector<ItemID>& ingredients) {
  const auto& terms = call.Master<CookingIngredientTermsTable>();
  FoodId best = charcoal;
  std::pair<bool, size_t> bestRank;  // a special day's dish comes first, then the one that requires more
  for (const auto& [id, dish] : call.Master<CookingFoodBasicTable>().AllRows()) {
    if ((dish.tool != tool && dish.tool != Cooktool::All) || dish.key_level > level || !dish.IsIn(call.now)) continue;
    const std::vector<ItemID> required = terms.Required(id);
    const std::pair rank{dish.day != Cookday::Normal, required.size()};
    if (rank <= bestRank || !Without(ingredients, required)) continue;
    best = id;
    bestRank = rank;
  }
  for (const auto& term : terms.GetInfoList(best))
    if (!term.request && Contains(ingredients, term.itemId)) return {charcoal, Taste::Basic};
  if (best == charcoal) return {charcoal, Taste::Basic};
  return {best, TasteOf(call, *Without(ingredients, terms.Required(best)))};
}

}  // namespace Server
