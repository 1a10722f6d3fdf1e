// The server's reports about the kitchen. Each reply replaces its whole record.
#pragma once

#include "core/ordered_map.h"
#include "data/cooking/cooking_types.h"

class Json;

namespace Manager {

struct CookingData {  // the dish that is being made or served, or else the last one
  CookingData() = default;
  explicit CookingData(const Json& data);
  bool IsWaiting() const { return status == 1; }  // the dish is ready, and waits to be served
  bool NeedTutorial() const;                      // the guided first dish isn't over

  int status = 0, tutorial_status = 0;  // a tutorial_status below 2: the guided first dish isn't over
  Cooking::FoodId food_id{};
  Cooking::Taste taste{};
  int success_rank = 0;             // a CookResult
  Cooking::FoodId event_food_id{};  // the same as food_id for the dish of an event; else 0
  // For a birthday dish, the character whose birthday it is; the character who was with the player in the kitchen.
  CharaId birthday_chara_id{}, select_chara_id{};
  Cooking::Cooktool cookware_id{};
  int before_cookware_exp = 0, after_cookware_exp = 0;
  std::vector<Cooking::FoodId> cookware_recipe_ids;  // the dishes whose recipes were released by making this one
};

struct CookingChara {
  CookingChara() = default;
  explicit CookingChara(const Json& data);

  CharaId chara_id{};
  int affection = 0;
  Cooking::FoodId feeling_food_id{};  // the dish that the character wishes for
  Cooking::Taste feeling_food_taste{};
  Cooking::SatietyType satiety_degree{};
};
using CookingCharas = OrderedMap<CharaId, CookingChara>;

struct CookingInfo {
  struct CookingRecipe {  // a dish in one taste
    CookingRecipe() = default;
    explicit CookingRecipe(const Json& data);

    Cooking::FoodId food_id{};
    Cooking::Taste taste{};
    std::vector<ItemID> last_ingredients;  // the ingredients with which the player cooked it last
    // The characters of whom the player knows that they like it.
    std::vector<CharaId> favorite_chara_ids, like_chara_ids;
  };

  struct CookingIngredientPlace {  // the places where an ingredient drops
    CookingIngredientPlace() = default;
    explicit CookingIngredientPlace(const Json& data);
    bool ExistsDrop() const;

    ItemID item_id{};
    // The model number and name of the event's disaster that drops it.
    std::pair<int, std::string> drop_event_disaster;
    std::vector<int> drop_spots, drop_forging_trial_countries, drop_forging_practice_countries;
    OrderedMap<int, std::vector<int>> drop_forging_limited_stages;  // the stages, by campaign
  };

  // Levels that were added to the game, and that the player reaches at once, having the points already.
  struct MaxUpInfo {
    struct AffectionInfo {
      explicit AffectionInfo(const Json& data);
      bool isRewardGroup() const { return reward_group_id != RewardGroupId::none; }

      int level = 0;
      std::vector<CharaId> chara_ids;
      RewardGroupId reward_group_id{};
      std::vector<PhonographId> reward_phonograph_ids;
      std::string notice;  // under this name the client reports that the player has seen it (net/seen_replies.h)
    };
    struct RecipeInfo {
      explicit RecipeInfo(const Json& data);

      Cooking::Cooktool tool{};
      int tool_level = 0;
      Cooking::FoodId food_id{};
      std::string notice;  // like AffectionInfo::notice
    };

    MaxUpInfo() = default;
    explicit MaxUpInfo(const Json& reply);  // reads the reply's "max_up_info", if there is one
    bool HasAffectionInfo() const { return !affection_info_list.empty(); }
    bool HasRecipeInfo() const { return !recipe_info_list.empty(); }

    std::vector<AffectionInfo> affection_info_list;
    std::vector<RecipeInfo> recipe_info_list;
  };

  CookingInfo() = default;
  explicit CookingInfo(const Json& reply);

  int GetCookwareExp(Cooking::Cooktool tool) const { return cookware_exp_dict.Get(tool); }
  int GetCookwareLevel(Cooking::Cooktool tool) const;
  float GetCookwarePercentual(Cooking::Cooktool tool) const;  // 0 to 1 within the level; 1 at the highest

  const CookingRecipe& GetCookedRecipeInfo(Cooking::FoodId food, Cooking::Taste taste) const;
  bool IsCooked(Cooking::FoodId food, Cooking::Taste taste) const;
  bool IsReleasedRecipe(Cooking::FoodId food) const;
  std::vector<Cooking::FoodId> GetReleasedFoodList() const;
  // How many of the characters who like it the player doesn't know yet.
  int GetUnknownCharaNum(Cooking::FoodId food, Cooking::Taste taste) const;

  const CookingChara& GetCookingCharaInfo(CharaId id) const { return cooking_char_info_dict.Get(id); }
  const CookingIngredientPlace& GetIngredientPlaces(ItemID id) const { return ingredient_places_dict.Get(id); }

  CookingData cooking_data;
  OrderedMap<Cooking::Cooktool, int> cookware_exp_dict;
  OrderedMap<Cooking::FoodId, OrderedMap<Cooking::Taste, CookingRecipe>> cooking_recipe_dict;
  CookingCharas cooking_char_info_dict;
  OrderedMap<ItemID, CookingIngredientPlace> ingredient_places_dict;
  MaxUpInfo max_up_info;
  bool cooking_party_mode_released_flag = false;
};

struct CookingEndInfo {  // the result of cooking a dish
  CookingEndInfo() = default;
  explicit CookingEndInfo(const Json& reply);

  CookingData cooking_data;
  CookingCharas cooking_char_info_dict;
};

struct EatCookedFoodInfo {
  EatCookedFoodInfo() = default;
  explicit EatCookedFoodInfo(const Json& reply);

  int recovered_tp = 0;  // the training points (TP) that the player got by eating it; 0 if a character ate it
  EatResultType giving_food_result{};
  int before_affection = 0, after_affection = 0;
  std::vector<RewardGroupId> affection_reward_group_ids;
};

// The values that the kitchen's screens pass to one another.
struct CookingScreenDisplayInfo {
  Cooking::Cooktool GetCooktool() const { return useCooktool; }
  void SetCooktool(Cooking::Cooktool tool) { useCooktool = tool; }
  void ResetCooktool() { useCooktool = {}; }

  Cooking::Cooktool useCooktool{};
  // The player has just entered the kitchen from elsewhere, so a character greets them.
  bool MagicalHouseOpen = false;
};

// How the tutorial's dish was served, as the text in which cooking/common/serving.h saves it, until the player has seen
// the end of the tutorial; else "".
std::string TutorialServing();

}  // namespace Manager
