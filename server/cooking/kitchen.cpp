/*
 * Runs the player's kitchen, where one dish at a time goes from the cookware to whoever eats it.
 * cookingEnd checks and pays the ingredients, works out the dish and leaves it with status 1;
 * eatCookedFood sets the status back to 0 and gives the dish to the player or to a guest, whose
 * affection grows through GainLove. No other dish can be cooked in between. RenewKitchen adds the
 * guests and turns the day, so the endpoints call it before they use the state. Cookware levels
 * are worked out from experience each time; the saved cookwareLevels only remember what the player
 * has been told.
 */
#include "server/cooking/kitchen.h"

#include "cooking/common/stuff_rules.h"
#include "core/contains.h"
#include "data/characters/character_info_table.h"
#include "data/cooking/cooking_tables.h"
#include "data/items/item_tables.h"
#include "data/tasks/irai_table.h"
#include "server/boot/profile.h"
#include "server/endpoint.h"
#include "server/items/rewards.h"
#include "server/player/params.h"

namespace Server {

// The explicit instantiation creates this object here although no other line of the file uses it.
template const SavedState savedState<Kitchen>;

using namespace Cooking;

namespace {

// The guest whose satiety is emptied for the first dish.
constexpr CharaId tutorialGuest{2};

// ---- the guests

// What they like to eat of all that can be cooked now.
std::vector<Dish> WishesOf(const Call& call, CharaId guest) {
  std::vector<Dish> wishes;
  for (const auto& [id, dish] : call.Master<CookingFoodBasicTable>().AllRows()) {
    // The level is that of the dish's own cookware, so the list grows as the player cooks. Dishes
    // of special days are left out, as are those outside their time.
    if (dish.day != Cookday::Normal || dish.key_level > CookwareLevelOf(call, dish.tool) || !dish.IsIn(call.now))
      continue;
    // Each taste is a wish of its own: a guest who dislikes one taste of a dish can still wish for
    // another.
    for (const auto& row : call.Master<CookingFoodTable>().GetInfoList(id))
      if (!Contains(row.dislike, guest)) wishes.push_back({id, row.taste});
  }
  return wishes;
}

// Any number will do, as it wraps around the list: 14 in a list of 12 is the third wish. An empty
// list keeps the old wish and must be caught first, or the remainder would divide by zero.
void WishFor(Kitchen::Guest& guest, const std::vector<Dish>& wishes, size_t number) {
  if (wishes.empty()) return;
  const Dish& wish = wishes[number % wishes.size()];
  guest.feeling_food_id = wish.food;
  guest.feeling_food_taste = wish.taste;
}

// Everybody wishes for another dish each day, and as soon as they have had it.
void DrawWishes(const Call& call, Kitchen& kitchen) {
  // Counting days from a fixed date makes the draw depend on nothing but the day, the guest and
  // the list, so drawing again on the same day with the same list gives the same wish.
  const auto day = size_t((DayOf(call.now) - DateTime(2020, 1, 1)).TotalDays());
  // With 12 wishes, guest 2 gets number (500 + 22) % 12 = 6 on day 100 and (505 + 22) % 12 = 11 on
  // the next.
  for (Kitchen::Guest& guest : kitchen.guests)
    WishFor(guest, WishesOf(call, guest.char_id), day * 5 + size_t(guest.char_id) * 11);
}

void FulfilWish(const Call& call, Kitchen::Guest& guest, Dish served) {
  // Other dishes leave the wish standing, and so does another taste of the same dish.
  if (served != Dish{guest.feeling_food_id, guest.feeling_food_taste}) return;
  // The tastes of a dish stand side by side in the list, so a step longer than the number of
  // tastes leads past them. WishFor wraps the sum when it goes beyond the end.
  constexpr size_t toAnotherDish = std::size(allTastes) + 1;
  const std::vector<Dish> wishes = WishesOf(call, guest.char_id);
  // If the served dish isn't in the list any more, the search ends at the size of the list, which
  // wraps to the beginning.
  WishFor(guest, wishes, size_t(std::ranges::find(wishes, served) - wishes.begin()) + toAnotherDish);
}

void TurnKitchenDay(const Call& call, Kitchen& kitchen) {
  const DateTime today = DayOf(call.now);
  // One turn a day is enough. Without this, each request would digest again and overwrite the wish
  // that FulfilWish has set.
  if (kitchen.day == today) return;
  constexpr int digestedPerDay = 2;
  // A kitchen that has no day yet digests nothing. The clamp takes care of a clock that went back,
  // which gives 0, and keeps a long absence from making the product below huge.
  const int days = kitchen.day == DateTime() ? 0 : std::clamp(int((today - kitchen.day).TotalDays()), 0, fullGuest);
  // Satiety 7 becomes 1 after three days, 7 - 2 * 3, and 0 after four.
  for (Kitchen::Guest& guest : kitchen.guests)
    guest.satiety_degree = std::max(0, guest.satiety_degree - digestedPerDay * days);
  kitchen.day = today;
  DrawWishes(call, kitchen);
}

// ---- the tutorial

bool IsFirstDish(const Call& call) { return call.State<Tutorials>().cooking == 0; }

// cookingInfo calls this at each visit until the first dish is cooked, so whatever is added here
// must bear being repeated.
void PrepareFirstDish(Call& call) {
  constexpr FoodId coleslaw{1};
  // Needs are summed by item before anything is granted. An item that the recipe lists twice asks
  // for 2, and tutorialStuff starts with 2 of its own.
  std::map<ItemID, int> needed{{tutorialStuff, 2}};
  for (const ItemID item : call.Master<CookingIngredientTermsTable>().Required(coleslaw)) ++needed[item];
  for (const auto& [item, count] : needed) GrantUpTo(call, item, count);
  // Nothing is lower than 0, so ReactionTo finds this guest as hungry as one can be.
  GuestOf(call, tutorialGuest).satiety_degree = 0;
}

// ---- recipes

bool IsReleased(const Call& call, const CookingFoodBasicTable::Info& dish) {
  return IsRecipe(dish.food_id) && dish.IsIn(call.now) && CookwareLevelOf(call, dish.tool) >= dish.key_level;
}

// Asks whether there is at least one of each item and doesn't compare amounts. An empty list
// passes.
bool HasAll(const Call& call, const std::vector<ItemID>& items) {
  return std::ranges::all_of(items, [&](ItemID item) { return call.State<Items>().Count(item) > 0; });
}

// Dishes of events and birthdays are listed only while the player has their ingredients, or has cooked them.
bool IsListed(const Call& call, const CookingFoodBasicTable::Info& dish) {
  return IsReleased(call, dish) && (dish.day == Cookday::Normal ||
                                    HasAll(call, call.Master<CookingIngredientTermsTable>().Required(dish.food_id)));
}

// Taste belongs to the identity, so one dish can have several recipes. The pointer leads into the
// given list and is void as soon as a recipe is added or erased there. Null if there is none.
auto* FindRecipe(auto& recipes, Dish dish) {
  const auto found = std::ranges::find_if(recipes, [&](const Kitchen::Recipe& recipe) {
    return recipe.food_id == dish.food && recipe.food_taste == dish.taste;
  });
  return found == recipes.end() ? nullptr : &*found;
}

// The last ingredients, without those that make another dish or taste of it by now: since then an update or a higher
// level may have added a dish that needs them. Empty if they don't make this one any more.
std::vector<ItemID> WhatStillMakes(const Call& call, const Kitchen::Recipe& recipe) {
  const Cooktool tool = call.Master<CookingFoodBasicTable>().GetInfo(recipe.food_id).tool;
  const int level = CookwareLevelOf(call, tool);
  // The list is also the queue: first the whole set, then the sets with one ingredient less, then
  // two less. From A, B, C come ABC, BC, AC, AB and then the single ones, so the first match
  // leaves out as few as possible.
  std::vector<std::vector<ItemID>> tries{recipe.last_ingredients};
  for (size_t i = 0; i < tries.size(); ++i) {
    // A copy, because emplace_back below may move the whole list while these ingredients are still
    // being read.
    const std::vector<ItemID> ingredients = tries[i];
    if (Cook(call, tool, level, ingredients) == Dish{recipe.food_id, recipe.food_taste}) return ingredients;
    // Sets that are reached in several ways are tried again each time. Five ingredients come to at
    // most 1 + 5 + 20 + 60 + 120 + 120 = 326 tries, so a higher limit of ingredients would make
    // this costly very fast.
    for (auto place = ingredients.begin(); place != ingredients.end(); ++place) {
      std::vector<ItemID>& fewer = tries.emplace_back(ingredients.begin(), place);
      fewer.insert(fewer.end(), place + 1, ingredients.end());
    }
  }
  return {};
}

Json RecipesReply(const Call& call) {
  // Works on a copy: the saved recipes keep their full last ingredients, which may make the dish
  // again at another time.
  std::vector<Kitchen::Recipe> recipes = call.State<Kitchen>().recipes;
  for (Kitchen::Recipe& recipe : recipes) recipe.last_ingredients = WhatStillMakes(call, recipe);
  // Has to come before the loop below, so that a dish whose old ingredients fail can come back in
  // its basic taste with the required ones.
  std::erase_if(recipes, [](const Kitchen::Recipe& recipe) { return recipe.last_ingredients.empty(); });
  for (const auto& [id, dish] : call.Master<CookingFoodBasicTable>().AllRows())
    if (IsListed(call, dish) && !FindRecipe(recipes, {id, Taste::Basic}))
      recipes.push_back({.food_id = id,
                         .food_taste = Taste::Basic,
                         .last_ingredients = call.Master<CookingIngredientTermsTable>().Required(id)});
  return ToJson(recipes);
}

// The lower end is left out and the upper one belongs to it: from 2 to 4 gives the dishes of
// levels 3 and 4, and equal levels give none.
std::vector<FoodId> RecipesBetween(const Call& call, Cooktool tool, int before, int after) {
  std::vector<FoodId> released;
  for (const auto& [id, dish] : call.Master<CookingFoodBasicTable>().AllRows())
    if (dish.tool == tool && dish.day == Cookday::Normal && before < dish.key_level && dish.key_level <= after &&
        IsReleased(call, dish))
      released.push_back(id);
  return released;
}

// ---- what has opened to those who had the points already

void TellOfOpenedRecipes(Call& call, Kitchen& kitchen) {
  Json recipes = Json::ItemList();
  for (const Cooktool tool : allCooktools) {
    // A tool that wasn't noted yet gets 0 here. That means the first look, at which the level is
    // noted and nothing is announced.
    int& known = kitchen.cookwareLevels[tool];
    const int level = CookwareLevelOf(call, tool);
    if (known > 0)
      for (const FoodId food : RecipesBetween(call, tool, known, level))
        recipes.Add(Json::Object({{"cookware_id", tool},
                                  {"cookware_level", call.Master<CookingFoodBasicTable>().GetInfo(food).key_level},
                                  {"food_id", food}}));
    // Keeps the higher of the two, so a level that sinks and rises again isn't announced a second
    // time.
    known = std::max(known, level);
  }
  call.Tell("max_up_info/recipe", recipes, againInKitchen);
}

Json DishReply(const Call& call) {
  return ToJson(call.State<Kitchen>().dish).Set("tutorial_status", call.State<Tutorials>().cooking);
}

const Endpoint info("game/cookingInfo", By::Player, [](Call& call) {
  Kitchen& kitchen = RenewKitchen(call);
  // Must come before the replies, as it changes both the guest's satiety and the player's items.
  if (IsFirstDish(call)) PrepareFirstDish(call);
  call.Reply("cooking_data", DishReply(call));
  for (const Cooktool tool : allCooktools)
    call.ReplyAdd("cookware", Json::Object({{"id", tool}, {"exp", kitchen.cookware[tool]}}));
  call.Reply("cooking_recipe", RecipesReply(call));
  call.Reply("cooking_char_info", ToJson(kitchen.guests));
  call.Reply("ingredient_places", IngredientPlaces(call));
  TellOfOpenedLoveLevels(call);
  TellOfOpenedRecipes(call, kitchen);
  call.Reply("cooking_party_mode_released_flag", IsPartyReleased(call));
  // Comes last, so that the list includes the ingredients of the tutorial and whatever the love
  // levels have just granted.
  ReplyAllItems(call, "");
});

// ---- cooking

void Take(Call& call, const std::vector<ItemID>& ingredients, CharaId chara) {
  Require(!ingredients.empty() && ingredients.size() <= maxStuff, "one to five ingredients", WrongInput);
  const auto& table = call.Master<CookingIngredientTable>();
  // Holds the ingredients accepted so far. Each new one is checked against these and the
  // character, in the order the client sent them.
  Stuffs set{};
  for (size_t i = 0; i < ingredients.size(); ++i) {
    // An unknown id is noticed because the row that comes back carries a different one; noStuff is
    // refused on its own.
    Require(table.GetInfo(ingredients[i]).item_id == ingredients[i] && ingredients[i] != noStuff, "no ingredient",
            WrongInput);
    Require(MayJoin(table, set, ingredients[i], chara), "these ingredients don't go together", WrongInput);
    set[i] = ingredients[i];
    // One unit is paid for each place, so the same ingredient in two places costs two.
    call.Pay(ingredients[i], 1);
  }
}

// Rank value 1 gives 10 and rank value 2 gives 15, for charcoal as well.
int ExpFor(CookResult rank) { return 5 + 5 * int(rank); }

// A known recipe keeps what has been noted of the characters' tastes, and only its ingredients are
// replaced by the latest. Charcoal leaves no trace.
void NoteRecipe(Kitchen& kitchen, Dish dish, const std::vector<ItemID>& ingredients) {
  if (!IsRecipe(dish.food)) return;
  Kitchen::Recipe* recipe = FindRecipe(kitchen.recipes, dish);
  if (!recipe) recipe = &kitchen.recipes.emplace_back(Kitchen::Recipe{.food_id = dish.food, .food_taste = dish.taste});
  recipe->last_ingredients = ingredients;
}

// The first ingredient that belongs to a birthday decides. Without one the default id comes back,
// which Serve takes as a dish for anybody.
CharaId BirthdayOf(const Call& call, const std::vector<ItemID>& ingredients) {
  for (const ItemID item : ingredients)
    if (const CharaId chara = call.Master<CookingIngredientTable>().GetInfo(item).birthday_chara_id; chara != CharaId())
      return chara;
  return {};
}

// cookingEnd unpacks this by position, so the order of the fields must match the names there.
struct Cooked {
  Cooktool tool;
  CookResult rank;
  CharaId chara;
  std::vector<ItemID> ingredients;
};

Cooked ReadCooked(const Call& call) {
  const Cooked cooked{.tool = call.Body<Cooktool>("cookware_id"),
                      .rank = call.Body<CookResult>("success_rank"),
                      .chara = call.Body<CharaId>("select_char_id"),
                      .ingredients = call.Body<std::vector<ItemID>>("ingredients")};
  // These values come from the client as they are. The rank needs its bounds because experience,
  // TP and affection are all calculated from it.
  Require(Contains(allCooktools, cooked.tool), "no such cookware", WrongInput);
  Require(CookResult::Complete <= cooked.rank && cooked.rank <= CookResult::GreatSuccess, "no such rank", WrongInput);
  return cooked;
}

const Endpoint end("game/cookingEnd", By::Player, [](Call& call) {
  Kitchen& kitchen = RenewKitchen(call);
  const auto [tool, rank, chara, ingredients] = ReadCooked(call);
  Require(kitchen.dish.status == 0, "a dish is waiting to be served");
  // Called for its check alone: a character who doesn't eat here is refused before any ingredient
  // is paid.
  GuestOf(call, chara);
  Take(call, ingredients, chara);

  // Taken before the experience is added, so the dish is cooked at the old level. The same value
  // marks where the newly opened recipes begin.
  const int level = CookwareLevelOf(call, tool);
  const Dish dish = Cook(call, tool, level, ingredients);
  const Cookday day = call.Master<CookingFoodBasicTable>().GetInfo(dish.food).day;
  // A reference into the state, so `before` has to be copied ahead of the addition.
  int& exp = kitchen.cookware[tool];
  const int before = exp;
  exp += ExpFor(rank);
  const int newLevel = CookwareLevelOf(call, tool);
  // The reply lists the new recipes in cookware_recipe_ids. Noting the level here keeps
  // TellOfOpenedRecipes from announcing them again at the next visit.
  kitchen.cookwareLevels[tool] = newLevel;
  NoteRecipe(kitchen, dish, ingredients);
  // Status 1 is what blocks the next cooking and lets eatCookedFood through. All the other fields
  // are replaced too, so nothing of the last dish remains.
  kitchen.dish = {.status = 1,
                  .food_id = dish.food,
                  .food_taste = dish.taste,
                  .success_rank = rank,
                  .event_food_id = day == Cookday::Events ? dish.food : FoodId(),
                  .birthday_char_id = day == Cookday::BirthDay ? BirthdayOf(call, ingredients) : CharaId(),
                  .select_char_id = chara,
                  .cookware_id = tool,
                  .before_cookware_exp = before,
                  .after_cookware_exp = exp,
                  .cookware_recipe_ids = RecipesBetween(call, tool, level, newLevel)};
  // With this the first dish is done, and PrepareFirstDish isn't run any more.
  Tutorials::Raise(call.State<Tutorials>().cooking, 1);
  call.Progress(IraiType::cooking);
  call.Progress(IraiType::cooking_food, int(dish.food));
  call.Reply("cooking_data", DishReply(call));
  call.Reply("cooking_char_info", ToJson(kitchen.guests));
});

// ---- serving

void EatAlone(Call& call, const Kitchen::Dish& dish) {
  // The reply states the difference between the points before and after, so it shows what was
  // really added and not what was asked for.
  const int before = RenewParams(call).tp.points;
  // Rank value 2 gives 1 + 2 * 2 = 5 points; charcoal gives none.
  if (dish.food_id != charcoal) AddTp(call, 1 + 2 * int(dish.success_rank));
  call.Reply("recovered_tp", RenewParams(call).tp.points - before);
  call.Reply("user_params", ParamsReply(call));
}

// Notes in the recipe what the player has seen of the character's taste.
void NoteTaste(Call& call, Dish dish, CharaId chara) {
  Kitchen::Recipe* recipe = FindRecipe(call.State<Kitchen>().recipes, dish);
  // Charcoal is never noted as a recipe, so serving it ends here.
  if (!recipe) return;
  const auto& row = call.Master<CookingFoodTable>().GetInfo(dish.food, dish.taste);
  if (Contains(row.favorite, chara)) recipe->favorite_char_ids.insert(chara);
  if (Contains(row.like, chara)) recipe->like_char_ids.insert(chara);
}

void Serve(Call& call, const Kitchen::Dish& dish, CharaId chara) {
  // One meal adds 3 and a day takes 2, so a guest who is served daily slowly fills up.
  constexpr int filling = 3;
  Kitchen::Guest& guest = GuestOf(call, chara);
  // The default id means the dish is no birthday cake and may go to anyone.
  Require(dish.birthday_char_id == CharaId() || dish.birthday_char_id == chara, "it is somebody else's cake");
  const Dish served{dish.food_id, dish.food_taste};
  // Must be found first: it depends on the wish and the satiety, and the next steps change both.
  const EatResultType reaction = ReactionTo(call, guest, served);
  NoteTaste(call, served, chara);
  FulfilWish(call, guest, served);
  guest.satiety_degree = std::min(guest.satiety_degree + filling, fullGuest);
  // GainLove looks the guest up again. The reference held here stays good because all guests were
  // added by the first GuestOf.
  const LoveGain gain = GainLove(call, chara, LoveFor(reaction, dish.success_rank));
  call.Reply("giving_food_result", reaction);
  call.Reply("before_affection", gain.before);
  call.Reply("after_affection", gain.after);
  call.Reply("affection_reward_group_ids", gain.rewards);
}

const Endpoint eat("game/eatCookedFood", By::Player, [](Call& call) {
  Kitchen& kitchen = RenewKitchen(call);
  const auto chara = call.Body<CharaId>("char_id");
  Require(kitchen.dish.status == 1, "no dish is waiting");
  // Only the status changes. The rest of the dish stays and is still read by EatAlone and Serve
  // below.
  kitchen.dish.status = 0;
  // The default id stands for the player, who then eats the dish without a guest.
  if (chara == CharaId())
    EatAlone(call, kitchen.dish);
  else
    Serve(call, kitchen.dish, chara);
  // The birthday hook sends nothing until this stage is reached.
  Tutorials::Raise(call.State<Tutorials>().cooking, Tutorials::cookingFinished);
  // Comes after serving, so stories opened by the new affection are already in the lists.
  ReplyLoveStories(call);
});

const Endpoint gainLove("walk/gainLove", By::Walk,
                        [](Call& call) { GainLove(call, call.Body<CharaId>("char_id"), call.Count("points")); });

// On their birthday, the friends of a character send the player what its cake needs.
const Hook birthday(When::NewDay, [](Call& call) {
  // Players who haven't finished the cooking tutorial get no birthday presents.
  if (call.State<Tutorials>().cooking < Tutorials::cookingFinished) return;
  const DateTime today = DayOf(call.now);
  for (const ItemTable::Info& item : call.Master<ItemTable>().GetItemsbyType(ItemType::cook)) {
    const CharaId chara = call.Master<CookingIngredientTable>().GetInfo(item.id).birthday_chara_id;
    if (chara == CharaId()) continue;
    const auto& info = call.Master<CharacterInfoTable>().GetCharaInfo(chara);
    // The dates are compared as text, so the table has to write them without leading zeros: the
    // third of April is 4月3日.
    if (info.birth_day == fmt::format("{}月{}日", today.Month(), today.Day()))
      SendPresent(call, RewardInfo{.type = RewardType::item, .id = int(item.id), .count = 1},
                  fmt::format("{}は{}の誕生日です", info.birth_day, info.chara_name),
                  "キッチンでケーキを作って、お祝いしましょう。");
  }
});

const Hook prepare(When::Prepare, [](Call& call) {
  // The number is set, not added, so it replaces whatever count was there. Birthday ingredients
  // are left out.
  constexpr int some = 10;
  for (const ItemTable::Info& item : call.Master<ItemTable>().GetItemsbyType(ItemType::cook))
    if (call.Master<CookingIngredientTable>().GetInfo(item.id).birthday_chara_id == CharaId())
      call.State<Items>().counts[item.id] = some;
});

}  // namespace

// ---- for others

Kitchen& RenewKitchen(Call& call) {
  Kitchen& kitchen = call.State<Kitchen>();
  // Guests are added in the order of their ids, so id n stands at place n - 1, which GuestOf
  // relies on. Starting after the present size also fills up an older list when mainCharaCount
  // grows. The first satiety varies with the id: guest 7 starts at 7 % 5 = 2.
  for (int id = int(kitchen.guests.size()) + 1; id <= mainCharaCount; ++id)
    kitchen.guests.push_back({.char_id = CharaId(id), .satiety_degree = id % 5});
  // Runs after the guests are added, so that those of a new kitchen have a wish from their first
  // day.
  TurnKitchenDay(call, kitchen);
  return kitchen;
}

// The check has to come before the list is used, as the id becomes the index: character 1 is at
// place 0, and an id of 0 would reach outside.
Kitchen::Guest& GuestOf(Call& call, CharaId chara) {
  Require(CharacterInfoTable::IsMainChara(chara), "they don't eat here", WrongInput);
  return RenewKitchen(call).guests[size_t(chara) - 1];
}

// For All the best cookware counts: with 100 and 300 points the level is that of 300, not of the
// sum. The time goes into the level too.
int CookwareLevelOf(const Call& call, Cooktool tool) {
  const auto& cookware = call.State<Kitchen>().cookware;
  int exp = 0;
  for (const Cooktool one : allCooktools)
    if (tool == Cooktool::All || tool == one) exp = std::max(exp, ValueAt(cookware, one));
  return call.Master<CookwareLevelTable>().LevelAt(exp, call.now);
}

// The weakest cookware decides, since each one has to reach the level by itself.
bool IsPartyReleased(const Call& call) {
  return std::ranges::all_of(allCooktools, [&](Cooktool tool) {
    return CookwareLevelOf(call, tool) >= call.Master<CookingGlobalTable>().releaseLevel;
  });
}

}  // namespace Server
