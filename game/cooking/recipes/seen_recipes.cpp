/*
 * Keeps the seen recipes as JSON in a single setting, which is read as a whole and replaced as a
 * whole.
 */
#include "cooking/recipes/seen_recipes.h"

#include "core/json.h"
#include "util/storage/pp_keys.h"
#include "util/storage/settings.h"

namespace Cooking {

// The setting contains a JSON array: [{"f": dish, "t": taste}].
constexpr std::string_view key = Util::PPKeys::COOKING_RECIPE_LIST_NEW;

SeenRecipes LoadSeenRecipes() try {
  SeenRecipes seen;
  const auto stored = Json::Parse(Util::LoadString(key));
  if (stored)
    for (const Json& entry : stored->Items()) seen.emplace_back(entry.Int("f"), entry.Int("t"));
  return seen;
} catch (const JsonError&) {
  // Text that can't be parsed counts as nothing seen, and entries read before the error are
  // dropped too.
  return {};
}

void SaveSeenRecipes(const SeenRecipes& seen) {
  Json list = Json::ItemList();
  for (const auto& [food, taste] : seen) list.Add(Json::Object({{"f", food}, {"t", taste}}));
  Util::SaveString(key, list.Write());
  Util::Save();
}

}  // namespace Cooking
