/*
 * Builds the kitchen's records from replies, and answers questions about them with the help of the
 * master tables. The constructor of CookingInfo reads the current dish, the characters and the
 * newly reached levels first, then sorts cookware, recipes and ingredient places into dictionaries
 * by their ids. Its methods combine these with the tables in Store(): experience gives a tool's
 * level, and the level decides which dishes are released. So the master data must be there before
 * levels or released dishes are asked for.
 */
#include "data/cooking/cooking_info.h"

#include "core/contains.h"
#include "data/cooking/cooking_tables.h"
#include "data/data_manager.h"
#include "data/reply.h"
#include "util/storage/settings.h"

namespace Manager {

using namespace Cooking;
using Reply::IdsOf;
using Reply::ItemsOf;

std::string TutorialServing() { return Util::LoadString(Util::PPKeys::COOKING_TUTORIAL_BEHAVE_DATA); }

// Missing numbers become 0, as in a default record. A missing tutorial_status therefore counts as
// a guided first dish that isn't over, and NeedTutorial returns true.
CookingData::CookingData(const Json& data)
    : status(data.Int("status", 0)),
      tutorial_status(data.Int("tutorial_status", 0)),
      food_id(FoodId(data.Int("food_id", 0))),
      taste(Taste(data.Int("food_taste", 0))),
      success_rank(data.Int("success_rank", 0)),
      event_food_id(FoodId(data.Int("event_food_id", 0))),
      birthday_chara_id(CharaId(data.Int("birthday_char_id", 0))),
      select_chara_id(CharaId(data.Int("select_char_id", 0))),
      cookware_id(Cooktool(data.Int("cookware_id", 0))),
      before_cookware_exp(data.Int("before_cookware_exp", 0)),
      after_cookware_exp(data.Int("after_cookware_exp", 0)),
      cookware_recipe_ids(IdsOf<FoodId>(data, "cookware_recipe_ids")) {}

// The server's status alone isn't enough: with a tutorial_status of 2 the tutorial still goes on
// as long as a saved serving is left.
bool CookingData::NeedTutorial() const { return tutorial_status < 2 || !TutorialServing().empty(); }

CookingChara::CookingChara(const Json& data)
    : chara_id(CharaId(data.Int("char_id"))),
      affection(data.Int("affection")),
      feeling_food_id(FoodId(data.Int("feeling_food_id"))),
      feeling_food_taste(Taste(data.Int("feeling_food_taste"))),
      satiety_degree(SatietyType(data.Int("satiety_degree"))) {}

// Shared by CookingInfo and CookingEndInfo. The key and the record's chara_id come from the same
// member, so they always agree.
static CookingCharas CharasOf(const Json& reply) {
  CookingCharas charas;
  for (const Json& data : ItemsOf(reply, "cooking_char_info"))
    charas.Add(CharaId(data.Int("char_id")), CookingChara(data));
  return charas;
}

CookingInfo::CookingRecipe::CookingRecipe(const Json& data)
    : food_id(FoodId(data.Int("food_id", 0))),
      taste(Taste(data.Int("food_taste", 0))),
      last_ingredients(IdsOf<ItemID>(data, "last_ingredients")),
      favorite_chara_ids(IdsOf<CharaId>(data, "favorite_char_ids")),
      like_chara_ids(IdsOf<CharaId>(data, "like_char_ids")) {}

// ---- where ingredients drop

CookingInfo::CookingIngredientPlace::CookingIngredientPlace(const Json& data)
    : item_id(ItemID(data.Int("item_id", 0))),
      drop_spots(IdsOf(data, "drop_spots")),
      drop_forging_trial_countries(IdsOf(data, "drop_forging_trial_countries")),
      drop_forging_practice_countries(IdsOf(data, "drop_forging_practice_countries")) {
  // Without this member the pair keeps its initial 0 and "", and ExistsDrop takes the model number
  // 0 to mean that no disaster drops the ingredient.
  if (data.Has("event_disaster")) {
    const Json& disaster = data["event_disaster"];
    drop_event_disaster = {disaster.Int("model_no", 0), disaster.String("model_name", "")};
  }
  for (const Json& stages : ItemsOf(data, "drop_forging_limited_stages")) {
    // An entry that lacks its campaign or its stages is passed over without an error.
    if (!stages.Has("campaign_id") || !stages.Has("stage_ids")) continue;
    // Add returns false if the campaign is a key already. Throwing then keeps the stages of the
    // second entry from being lost unnoticed.
    if (!drop_forging_limited_stages.Add(stages.Int("campaign_id"), IdsOf(stages, "stage_ids")))
      throw JsonError("a campaign is listed twice");
  }
}

bool CookingInfo::CookingIngredientPlace::ExistsDrop() const {
  return !drop_spots.empty() || !drop_forging_trial_countries.empty() || !drop_forging_practice_countries.empty() ||
         !drop_forging_limited_stages.empty() || drop_event_disaster.first != 0;
}

// ---- what has opened

using MaxUpInfo = CookingInfo::MaxUpInfo;

// A null counts as 0, so an entry with "affection_lv": null gets level 0.
static int NumberOrNull(const Json& data, std::string_view key) { return data[key].IsNull() ? 0 : data[key].Int(); }

MaxUpInfo::AffectionInfo::AffectionInfo(const Json& data)
    : level(NumberOrNull(data, "affection_lv")),
      chara_ids(data["char_ids"].IsNull() ? std::vector<CharaId>() : IdsOf<CharaId>(data, "char_ids")),
      reward_group_id(RewardGroupId(NumberOrNull(data, "reward_group_id"))),
      notice(data.String("notice", "")) {
  // The phonographs are read only if the entry has no reward group; otherwise
  // reward_phonograph_ids stays empty even if the reply lists some. isRewardGroup can be asked
  // here because the initializer list has already set reward_group_id.
  if (!isRewardGroup() && !data["phonograph_ids"].IsNull())
    reward_phonograph_ids = IdsOf<PhonographId>(data, "phonograph_ids");
}

MaxUpInfo::RecipeInfo::RecipeInfo(const Json& data)
    : tool(Cooktool(NumberOrNull(data, "cookware_id"))),
      tool_level(NumberOrNull(data, "cookware_level")),
      food_id(FoodId(NumberOrNull(data, "food_id"))),
      notice(data.String("notice", "")) {}

MaxUpInfo::MaxUpInfo(const Json& reply) {
  // Without this member both lists stay empty, so HasAffectionInfo and HasRecipeInfo return false.
  // PartyModeCookingInfo fills its maxUpInfo from its own reply in the same way.
  if (!reply.Has("max_up_info")) return;
  const Json& data = reply["max_up_info"];
  for (const Json& item : ItemsOf(data, "affection")) affection_info_list.emplace_back(item);
  for (const Json& item : ItemsOf(data, "recipe")) recipe_info_list.emplace_back(item);
}

// ---- all of it

CookingInfo::CookingInfo(const Json& reply)
    : cooking_data(reply.Has("cooking_data") ? CookingData(reply["cooking_data"]) : CookingData()),
      cooking_char_info_dict(CharasOf(reply)),
      max_up_info(reply),
      cooking_party_mode_released_flag(reply.Bool("cooking_party_mode_released_flag", false)) {
  for (const Json& data : ItemsOf(reply, "cookware")) cookware_exp_dict.Add(Cooktool(data.Int("id")), data.Int("exp"));
  for (const Json& data : ItemsOf(reply, "cooking_recipe")) {
    const CookingRecipe recipe(data);
    // The first taste of a dish creates its inner dictionary, and further tastes join it: dish 12
    // in tastes 1 and 3 gives one entry with two recipes.
    cooking_recipe_dict[recipe.food_id].Add(recipe.taste, recipe);
  }
  for (const Json& data : ItemsOf(reply, "ingredient_places")) {
    const CookingIngredientPlace place(data);
    ingredient_places_dict.Add(place.item_id, place);
  }
}

// The record holds a tool's experience but not its level, so the level is looked up anew at each
// call and can't disagree with the experience.
int CookingInfo::GetCookwareLevel(Cooktool tool) const {
  return Store().cookware_level_table->GetInfoByExp(GetCookwareExp(tool)).level;
}

float CookingInfo::GetCookwarePercentual(Cooktool tool) const {
  return Store().cookware_level_table->GetExpPercentual(GetCookwareExp(tool));
}

const CookingInfo::CookingRecipe& CookingInfo::GetCookedRecipeInfo(FoodId food, Taste taste) const {
  return cooking_recipe_dict.Get(food).Get(taste);
}

bool CookingInfo::IsCooked(FoodId food, Taste taste) const { return cooking_recipe_dict.Get(food).contains(taste); }

// A dish is released once a tool that can make it has reached key_level. For Cooktool::All the
// best tool counts: with tools at levels 2, 5 and 3, a key_level of 4 is met. A dish bound to the
// tool at level 3 would stay locked.
bool CookingInfo::IsReleasedRecipe(FoodId food) const {
  const CookingFoodBasicTable::Info& dish = Store().cookingFoodBasicTable->GetInfo(food);
  // If no tool matches, the level stays 0, which is enough only for a key_level of 0 or less.
  int level = 0;
  for (const Cooktool tool : allCooktools)
    if (dish.tool == Cooktool::All || dish.tool == tool) level = std::max(level, GetCookwareLevel(tool));
  return level >= dish.key_level;
}

std::vector<FoodId> CookingInfo::GetReleasedFoodList() const {
  std::vector<FoodId> dishes = Store().cookingFoodBasicTable->GetAllFoodIdList();
  // This erases from a copy, so the table keeps its full list. The remaining dishes stay in the
  // table's order.
  std::erase_if(dishes, [this](FoodId dish) { return !IsReleasedRecipe(dish); });
  return dishes;
}

// Counts the characters in the table's lists that are missing from the player's. Favorites and
// likes are compared separately: with favorites {1, 2} and likes {3, 4, 5} in the table, and only
// favorite 2 known, the result is 1 + 3 = 4. Known characters that the table doesn't list change
// nothing, so the result can't be negative.
int CookingInfo::GetUnknownCharaNum(FoodId food, Taste taste) const {
  const CookingFoodTable::Info& dish = Store().cookingFoodTable->GetInfo(food, taste);
  const CookingRecipe& known = GetCookedRecipeInfo(food, taste);
  const auto countUnknown = [](const std::vector<CharaId>& all, const std::vector<CharaId>& found) {
    return int(std::ranges::count_if(all, [&](CharaId id) { return !Contains(found, id); }));
  };
  return countUnknown(dish.favorite, known.favorite_chara_ids) + countUnknown(dish.like, known.like_chara_ids);
}

// ---- replies to cooking and serving

CookingEndInfo::CookingEndInfo(const Json& reply)
    : cooking_data(reply["cooking_data"]), cooking_char_info_dict(CharasOf(reply)) {}

// A missing recovered_tp gives 0, the same value as for a dish that a character ate.
EatCookedFoodInfo::EatCookedFoodInfo(const Json& reply)
    : recovered_tp(reply.Int("recovered_tp", 0)),
      giving_food_result(EatResultType(reply.Int("giving_food_result", 0))),
      before_affection(reply.Int("before_affection", 0)),
      after_affection(reply.Int("after_affection", 0)),
      affection_reward_group_ids(IdsOf<RewardGroupId>(reply, "affection_reward_group_ids")) {}

}  // namespace Manager
