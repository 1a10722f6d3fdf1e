// The kitchen: the dishes that a player has cooked, and each character's affection for the player.
#pragma once

#include "data/characters/love_tables.h"
#include "data/cooking/cooking_types.h"
#include "server/base/call.h"
#include "server/cooking/dishes.h"
#include "server/items/paid.h"

namespace Server {

struct Kitchen {
  static constexpr auto savedAs = "kitchen";

  struct Guest {  // ToJson gives what clients read, here and below
    CharaId char_id{};
    int affection = 0;
    Cooking::FoodId feeling_food_id{};  // the dish that they wish for now, and its taste
    Cooking::Taste feeling_food_taste{};
    int satiety_degree = 0;  // up to fullGuest
    MemberList<&Guest::char_id, &Guest::affection, &Guest::feeling_food_id, &Guest::feeling_food_taste,
               &Guest::satiety_degree>
        members;
  };
  struct Dish {      // the current dish, or the last one. CookingData, which clients read it into, explains its members
    int status = 0;  // 1: it waits to be served
    int tutorial_status = 0;
    Cooking::FoodId food_id{};
    Cooking::Taste food_taste{};
    Cooking::CookResult success_rank{};
    Cooking::FoodId event_food_id{};
    CharaId birthday_char_id{}, select_char_id{};
    Cooking::Cooktool cookware_id{};
    int before_cookware_exp = 0, after_cookware_exp = 0;
    std::vector<Cooking::FoodId> cookware_recipe_ids;
    MemberList<&Dish::status, &Dish::tutorial_status, &Dish::food_id, &Dish::food_taste, &Dish::success_rank,
               &Dish::event_food_id, &Dish::birthday_char_id, &Dish::select_char_id, &Dish::cookware_id,
               &Dish::before_cookware_exp, &Dish::after_cookware_exp, &Dish::cookware_recipe_ids>
        members;
  };
  struct Recipe {
    Cooking::FoodId food_id{};
    Cooking::Taste food_taste{};
    std::vector<ItemID> last_ingredients;
    std::set<CharaId> favorite_char_ids, like_char_ids;
    MemberList<&Recipe::food_id, &Recipe::food_taste, &Recipe::last_ingredients, &Recipe::favorite_char_ids,
               &Recipe::like_char_ids>
        members;
  };

  std::vector<Guest> guests;                  // all 21, in the order of their ids
  std::map<Cooking::Cooktool, int> cookware;  // its experience
  Dish dish;
  std::vector<Recipe> recipes;
  std::map<CharaId, int> paidLevels;                // the highest affection level; builds before `paid` go by it alone
  std::map<CharaId, Paid> paid;                     // the rewards of affection levels
  std::map<Cooking::Cooktool, int> cookwareLevels;  // the levels that the player has been told
  DateTime day;                                     // the day of the guests' wishes
  MemberList<&Kitchen::guests, &Kitchen::cookware, &Kitchen::dish, &Kitchen::recipes, &Kitchen::paidLevels,
             &Kitchen::paid, &Kitchen::cookwareLevels, &Kitchen::day>
      members;
};
extern template const SavedState savedState<Kitchen>;

constexpr int fullGuest = 6;  // the satiety_degree of a guest who is full
constexpr Again againInKitchen{.from = "game/cookingInfo", .isApart = true};  // for notices of new levels

Kitchen& RenewKitchen(Call& call);                   // brings its guests up to date
Kitchen::Guest& GuestOf(Call& call, CharaId chara);  // refuses all but the main cast
int AffectionOf(const Call& call, CharaId chara);    // 0 for all but the main cast
int AffectionLevelOf(const Call& call, CharaId chara);
int CookwareLevelOf(const Call& call, Cooking::Cooktool tool);

struct LoveGain {
  int before = 0, after = 0;  // the affection
  std::vector<RewardGroupId> rewards;
  std::vector<PhonographId> voices;
};
// Raises the affection, sends what the new levels give to the present box, and unlocks their stories and voices.
LoveGain GainLove(Call& call, CharaId chara, int points);
// Gives the rewards of all affection levels up to this one that the player hasn't had yet, and returns them.
std::vector<LoveRewardTable::Info> PayLoveLevels(Call& call, CharaId chara, int level);
void TellOfOpenedLoveLevels(Call& call);  // pays and announces levels that were added after the player had their points
void ReplyLoveStories(Call& call);        // replies the lists of stories that affection unlocks

// A character's reaction to a dish, and the affection that it brings.
EatResultType ReactionTo(const Call& call, const Kitchen::Guest& guest, Server::Dish dish);
int LoveFor(EatResultType reaction, Cooking::CookResult rank);

bool IsPartyReleased(const Call& call);  // whether party cooking is available: all cookware has the level for it

Json IngredientPlaces(const Call& call);  // a list: where each ingredient drops today

}  // namespace Server
