// Dishes: the ingredients of a recipe make it.
#include "data/cooking/cooking_tables.h"
#include "server/cooking/kitchen.h"
#include "server/items/rewards.h"
#include "tools/rehearsal/stage.h"

namespace Rehearsal {

namespace {

using namespace Cooking;
using Recipe = CookingFoodBasicTable::Info;

// With cookware that has all its levels.
FoodId Cook(Scene& scene, const Recipe& recipe) {
  constexpr int mastery = 1'000'000;
  Call& call = scene.call;
  const std::vector<ItemID> ingredients = call.Master<CookingIngredientTermsTable>().Required(recipe.food_id);
  CharaId guest{1};
  // Stocks one of an ingredient for each time the recipe lists it: a list with the same item twice
  // leaves two of it, enough for the single request below.
  for (const ItemID item : ingredients) {
    ++call.State<Items>().counts[item];
    const CharaId birthday = call.Master<CookingIngredientTable>().GetInfo(item).birthday_chara_id;
    // An ingredient tied to a character's birthday brings that character as the guest. Without
    // one, the guest stays character 1; with several, the last in the list wins.
    if (birthday != CharaId()) guest = birthday;
  }
  call.State<Kitchen>().cookware[recipe.tool] = mastery;
  const int level = CookwareLevelOf(call, recipe.tool);
  // Checked before cooking, so that a recipe beyond the cookware's top level is reported as that,
  // and not as a failed request.
  Require(recipe.key_level <= level, fmt::format("its cookware has only {} levels", level));
  const Json reply = scene.Ask("game/cookingEnd", Json::Object({{"cookware_id", recipe.tool},
                                                                {"ingredients", ingredients},
                                                                {"success_rank", CookResult::Complete},
                                                                {"select_char_id", guest}}));
  return FromJson<FoodId>(reply["cooking_data"]["food_id"]);
}

const Kind dishes([](Stage& stage) {
  const DateTime inAYear = stage.now.AddDays(365);  // further levels of cookware open by then
  const auto& recipes = stage.Master<CookingFoodBasicTable>();
  for (const auto& [id, recipe] : recipes.AllRows()) {
    if (recipe.day == Cookday::Other || stage.IsOver(recipe.end)) continue;
    // A recipe that is still offered in a year is cooked then, with the most cookware levels open.
    // One that ends sooner, say after three months, is cooked at its own start instead.
    stage.Play({61, std::to_string(int(id))}, recipe.IsIn(inAYear) ? inAYear : recipe.start, [&](Scene& scene) {
      scene.deed = "cooking it";
      const FoodId made = Cook(scene, recipe);
      Require(made == recipe.food_id, fmt::format("its ingredients make {} instead", recipes.GetInfo(made).name));
    });
  }
});

}  // namespace

}  // namespace Rehearsal
