/*
 * Plays the kitchen through the server's calls: cooking is reported, the waiting dish is served,
 * and affection, wishes, the recipe book and the tasks follow from it. At most one dish waits at a
 * time, so a test that cooks again has to serve first. Rules that need master data or a certain
 * state run inside Arrange, which hands over a Call on the player. Later tests cover what opens
 * with time, the tutorial and cooking for a party.
 */
#include <gmock/gmock.h>

#include "cooking/recipes/recipe_detail_window.h"
#include "data/characters/character_info_table.h"
#include "data/cooking/cooking_tables.h"
#include "data/items/item_tables.h"
#include "data/stories/character_story_tables.h"
#include "data/training/resin_tables.h"
#include "server/boot/profile.h"
#include "server/cooking/kitchen.h"
#include "server/items/rewards.h"
#include "server/stories/stories.h"
#include "server/tasks/tasks.h"
#include "tests/server/server_test.h"

using namespace Server;
using namespace Cooking;
using testing::AnyOf, testing::Contains, testing::Each, testing::Gt, testing::SizeIs;

class CookingTest : public ServerTest {
 protected:
  // Tells the server of a finished cooking and returns its reply. Tests that expect a refusal pass
  // the same Body to StatusOf instead.
  Json Report(int tool, const std::vector<ItemID>& ingredients, int chara = 3, int rank = 2) {
    return Ask("game/cookingEnd", Body(tool, ingredients, chara, rank));
  }
  static std::string Body(int tool, const std::vector<ItemID>& ingredients, int chara = 3, int rank = 2) {
    return Json::Object(
               {{"cookware_id", tool}, {"ingredients", ingredients}, {"success_rank", rank}, {"select_char_id", chara}})
        .Write();
  }
  // The doubled braces are fmt's escape for single ones, so 3 gives {"char_id":3}. With 0 the
  // player eats alone and gets TP back.
  Json Serve(int chara) { return Ask("game/eatCookedFood", fmt::format(R"({{"char_id":{}}})", chara)); }
  int Count(ItemID item) { return State<Items>().Count(item); }
  // Writes the experience straight into the kitchen, without cooking, so no reply tells of the
  // levels this opens.
  void MasterCookware() {
    Arrange([](Call& call) {
      for (const Cooktool tool : allCooktools) RenewKitchen(call).cookware[tool] = 2000;
    });
  }
};

constexpr ItemID cabbage{3012}, egg{3010}, lemon{3007}, pork{3036}, chocolate{3016}, flour{3011}, honey{3001};

// Every recipe can be cooked from what the world's spots drop; a birthday's candle comes by post.
TEST_F(CookingTest, CooksEveryRecipeFromWhatDrops) {
  MasterCookware();
  Arrange([](Call& call) {
    std::set<ItemID> dropped;
    // A spot gives two groups, the one numbered drop_groupID and the next number after it. Only
    // rewards that are items count as ingredients.
    for (const auto& [id, spot] : call.Master<ResinTable>().GetAllResinData())
      for (const int group : {int(spot.drop_groupID), int(spot.drop_groupID) + 1})
        for (const RewardInfo& reward : RewardsOf(call, RewardGroupId(group)))
          if (reward.type == RewardType::item) dropped.insert(ItemID(reward.id));
    // Counts what was really tried, so that the test can't pass by skipping rows without required
    // ingredients.
    int recipes = 0;
    for (const auto& [id, dish] : call.Master<CookingFoodBasicTable>().AllRows()) {
      const auto required = call.Master<CookingIngredientTermsTable>().Required(id);
      if (required.empty()) continue;
      ++recipes;
      // An ingredient that no spot drops is accepted only if it belongs to some character's
      // birthday; CharaId() means that it belongs to none.
      for (const ItemID item : required)
        EXPECT_TRUE(dropped.contains(item) ||
                    call.Master<CookingIngredientTable>().GetInfo(item).birthday_chara_id != CharaId())
            << dish.name << " needs " << int(item);
      // Given just its required ingredients at its key level, a dish must come out as itself and
      // unseasoned. This fails if another dish's requirements also match and win.
      EXPECT_EQ(Cook(call, dish.tool, dish.key_level, required), (Dish{id, Taste::Basic})) << dish.name;
    }
    EXPECT_GT(recipes, 12);
  });
}

TEST_F(CookingTest, SeasonsOrRuinsADish) {
  Arrange([](Call& call) {
    // The three ingredients of food 1 always come first, so each case below differs only in what
    // is added.
    const auto cook = [&](std::vector<ItemID> more) {
      more.insert(more.begin(), {cabbage, egg, lemon});
      return Cook(call, Cooktool::FryingPan, 1, more);
    };
    EXPECT_EQ(cook({}), (Dish{FoodId(1), Taste::Basic}));
    EXPECT_EQ(cook({pork, pork}), (Dish{FoodId(1), Taste::Delicious}));
    EXPECT_EQ(cook({honey}), (Dish{FoodId(1), Taste::Sweet}));
    // Only the food is compared for charcoal; its taste is left open.
    EXPECT_EQ(cook({chocolate}).food, charcoal);
    EXPECT_EQ(Cook(call, Cooktool::Oven, 10, {pork}).food, charcoal);
    EXPECT_EQ(Cook(call, Cooktool::Oven, 10, {cabbage, egg, lemon}).food, charcoal) << "it is for the pan";

    constexpr FoodId cake{203}, candiedApple{13};
    constexpr ItemID candle{3103}, starSugar{3017}, apple{3002}, milk{3014};
    // The candle decides: flour and honey alone could go to biscuits, but the cake takes
    // precedence and the honey still sweetens it.
    EXPECT_EQ(Cook(call, Cooktool::Oven, 10, {candle, flour, honey}), (Dish{cake, Taste::Sweet})) << "no biscuits";
    EXPECT_EQ(Cook(call, Cooktool::Oven, 10, {candle, flour, chocolate, milk}).food, cake) << "it needs fewer";
    EXPECT_EQ(Cook(call, Cooktool::Pan, 10, {starSugar, apple, honey}), (Dish{candiedApple, Taste::Sweet}));
  });
}

TEST_F(CookingTest, TakesIngredientsOnceAndServesOnce) {
  const int before = Count(cabbage);
  const Json cooked = Report(1, {cabbage, egg, lemon});
  // Checked before the second report, so the difference of one comes from a single cooking.
  EXPECT_EQ(Count(cabbage), before - 1);
  EXPECT_EQ(cooked["cooking_data"].Int("food_id"), 1);
  EXPECT_NE(StatusOf("game/cookingEnd", Body(1, {cabbage, egg, lemon})), 0) << "a dish is waiting";
  // Status 1 means that a dish is waiting; serving sets it back to 0, and a second serving is then
  // refused.
  EXPECT_EQ(Ask("game/cookingInfo")["cooking_data"].Int("status"), 1);

  const Json served = Serve(3);
  EXPECT_GT(served.Int("after_affection"), served.Int("before_affection"));
  EXPECT_NE(StatusOf("game/eatCookedFood", R"({"char_id":3})"), 0);
  EXPECT_EQ(Ask("game/cookingInfo")["cooking_data"].Int("status"), 0);
}

// Such as one that an update brings.
TEST_F(CookingTest, ATaskCountsTheAffectionThatIsThereAlready) {
  // Set directly rather than through GainLove, so no task has heard of it. The serving below must
  // make the tasks count the whole amount and not just what that meal added.
  Arrange([](Call& call) { GuestOf(call, CharaId(2)).affection = 99999; });
  Report(1, {cabbage, egg, lemon}, 2);
  Serve(2);
  Arrange([](Call& call) {
    for (const char* task : {"3#16", "3#17"})  // of anybody, and of this character
      EXPECT_EQ(StateOf(call, call.Master<IraiTable>().GetInfo(task)).status, TaskProgress::Complete) << task;
  });
}

TEST_F(CookingTest, AWishDelightsAlsoTheHungry) {
  std::set<FoodId> wishes;
  // The clock moves on after each day's check, so day 0 is seen before any time has passed.
  for (int day = 0; day < 60; ++day, Pass(TimeSpan::FromDays(1))) {
    // The first 30 days test wishes for the player's initial cookware, the other 30 those that
    // mastered cookware allows.
    if (day == 30) MasterCookware();
    Arrange([&](Call& call) {
      for (const Kitchen::Guest& guest : RenewKitchen(call).guests) {
        const Dish wish{guest.feeling_food_id, guest.feeling_food_taste};
        // The wished dish has to get one of the two delighted reactions even from a guest who
        // would otherwise count as hungry.
        EXPECT_THAT(ReactionTo(call, guest, wish), AnyOf(EatResultType::Feeling, EatResultType::Favorite))
            << int(guest.char_id) << ", day " << day;
        wishes.insert(wish.food);
      }
    });
  }
  EXPECT_GT(wishes.size(), 12u);
}

// Whoever has had it wishes for another dish, which delights them as much.
TEST_F(CookingTest, AServedWishGivesWayToAnother) {
  constexpr CharaId chara{3};
  // Copies the wish out as a Dish, since the guest may only be used within the Arrange call.
  const auto wish = [&] {
    Dish dish;
    Arrange([&](Call& call) {
      const Kitchen::Guest& guest = GuestOf(call, chara);
      dish = {guest.feeling_food_id, guest.feeling_food_taste};
    });
    return dish;
  };
  for (int meal = 0; meal < 20; ++meal) {
    const Dish wished = wish();
    Arrange([&](Call& call) {
      // Puts the wished dish in place as one that waits, without cooking it, so neither
      // ingredients nor cookware levels limit which wishes can be tested.
      call.State<Kitchen>().dish = {.status = 1, .food_id = wished.food, .food_taste = wished.taste};
    });
    EXPECT_THAT(Serve(int(chara)).Int("giving_food_result"),
                AnyOf(int(EatResultType::Feeling), int(EatResultType::Favorite)));
    // The food itself must change; the same food in another taste would not do.
    EXPECT_NE(wish().food, wished.food) << "meal " << meal;
  }
  const Dish wished = wish();
  // Chocolate turns these three into charcoal, as in SeasonsOrRuinsADish. The wish must then stay
  // the same in both food and taste.
  Report(1, {cabbage, egg, lemon, chocolate});
  Serve(int(chara));
  EXPECT_EQ(wish(), wished) << "charcoal fulfils nothing";
}

TEST_F(CookingTest, RefusesWhatNoPlayerCanCook) {
  constexpr ItemID candle{3103}, anothersCandle{3105}, eventSugar{3017};
  // The player gets the special ingredients first, so that their refusal can't simply come from
  // not having them.
  Arrange([](Call& call) {
    for (const ItemID item : {candle, anothersCandle, eventSugar}) call.Grant(item, 1);
  });
  // Bad in turn are an empty list, ingredients that don't belong together, the cookware, the
  // character, ranks 0 and 4 on either side of the 1 to 3 used elsewhere, an item that is no
  // ingredient, six ingredients, and a candle meant for someone else.
  for (const std::string& body : {Body(1, {}), Body(1, {candle, eventSugar}), Body(4, {egg}), Body(1, {egg}, 22),
                                  Body(1, {egg}, 3, 0), Body(1, {egg}, 3, 4), Body(1, {ItemID(1)}),
                                  Body(1, {egg, egg, egg, egg, egg, egg}), Body(3, {anothersCandle, flour}, 3)})
    EXPECT_NE(StatusOf("game/cookingEnd", body), 0) << body;
  // A refused report must not leave a dish behind either.
  EXPECT_EQ(State<Kitchen>().dish.status, 0);
}

// A higher level brings a dish that takes over the egg.
TEST_F(CookingTest, TheBookRepeatsAdditionsThatStillMakeTheTaste) {
  constexpr ItemID apple{3002};
  constexpr int biscuits = 9;
  // At the initial level the egg does no harm and the result is sweet biscuits, remembered with
  // the additions that were used.
  const Json cooked = Report(3, {flour, honey, apple, egg})["cooking_data"];
  EXPECT_EQ(cooked.Int("food_id"), biscuits);
  EXPECT_EQ(cooked.Int("food_taste"), int(Taste::Sweet));
  // Has to come after the report: only with better cookware would the same four ingredients make
  // another dish. The book must then leave out the egg but keep the apple.
  MasterCookware();
  // Stays empty if the book lacks sweet biscuits, which the comparison below then reports.
  std::vector<ItemID> offered;
  const Json book = Ask("game/cookingInfo")["cooking_recipe"];
  for (const Json& recipe : book.Items())
    if (recipe.Int("food_id") == biscuits && recipe.Int("food_taste") == int(Taste::Sweet))
      offered = FromJson<std::vector<ItemID>>(recipe["last_ingredients"]);
  EXPECT_EQ(offered, (std::vector{flour, honey, apple}));
}

TEST_F(CookingTest, TheBookOffersWhatMakesTheDishAtEveryLevel) {
  std::vector<Kitchen::Recipe> recipes;
  Arrange([&](Call& call) {
    // Candles and the like are kept out, since their use depends on whose birthday it is.
    std::vector<ItemID> additions;
    for (const ItemTable::Info& item : call.Master<ItemTable>().GetItemsbyType(ItemType::cook))
      if (call.Master<CookingIngredientTable>().GetInfo(item.id).birthday_chara_id == CharaId())
        additions.push_back(item.id);
    for (const auto& [id, dish] : call.Master<CookingFoodBasicTable>().AllRows())
      for (const ItemID one : additions)
        for (const ItemID other : additions) {
          // Skips the mirrored half of the pairs but keeps an ingredient paired with itself: three
          // additions give 6 pairs, not 9.
          if (dish.day == Cookday::BirthDay || one > other) continue;
          std::vector<ItemID> ingredients = call.Master<CookingIngredientTermsTable>().Required(id);
          ingredients.insert(ingredients.end(), {one, other});
          // Two additions may turn the dish into another one or ruin it. What came out is
          // recorded, not what was intended, and results that are no recipe are dropped.
          const Dish cooked = Cook(call, dish.tool, dish.key_level, ingredients);
          if (IsRecipe(cooked.food))
            recipes.push_back({.food_id = cooked.food, .food_taste = cooked.taste, .last_ingredients = ingredients});
        }
  });
  // From untouched cookware to the 2000 points of MasterCookware. An addition that is harmless at
  // one level can make another dish at the next, so the whole book is checked again at each step.
  for (const int exp : {0, 20, 60, 120, 210, 330, 490, 690, 940, 1240, 2000}) {
    Arrange([&](Call& call) {
      for (const Cooktool tool : allCooktools) RenewKitchen(call).cookware[tool] = exp;
      // Replaced as a whole at each step, so nothing that the previous request did to the
      // remembered recipes carries over.
      call.State<Kitchen>().recipes = recipes;
    });
    const auto offered = FromJson<std::vector<Kitchen::Recipe>>(Ask("game/cookingInfo")["cooking_recipe"]);
    EXPECT_GT(offered.size(), 100u);
    Arrange([&](Call& call) {
      for (const Kitchen::Recipe& recipe : offered) {
        const Cooktool tool = call.Master<CookingFoodBasicTable>().GetInfo(recipe.food_id).tool;
        const auto required = call.Master<CookingIngredientTermsTable>().Required(recipe.food_id);
        // Joins what the dish requires with what the book remembers, which gives the ingredients
        // that are actually cooked.
        const auto filledIn = CombineIngredients(required, recipe.last_ingredients).items;
        // An ASSERT leaves just this lambda, so a failing step reports one recipe and the loop
        // goes on with the next amount of experience.
        ASSERT_EQ(Cook(call, tool, CookwareLevelOf(call, tool), filledIn), (Dish{recipe.food_id, recipe.food_taste}))
            << int(recipe.food_id) << ", taste " << int(recipe.food_taste) << ", experience " << exp;
      }
    });
  }
}

TEST_F(CookingTest, ReleasesRecipesWithCookware) {
  EXPECT_THAT(Ask("game/cookingInfo")["cooking_recipe"].Items(), SizeIs(3));
  // So close below the next level that a single report reaches it, and the reply then names the
  // one recipe this releases.
  Arrange([](Call& call) { RenewKitchen(call).cookware[Cooktool::FryingPan] = 19; });
  const Json cooked = Report(1, {egg}, 3, 3)["cooking_data"];
  ASSERT_THAT(cooked["cookware_recipe_ids"].Items(), SizeIs(1));
  EXPECT_EQ(cooked["cookware_recipe_ids"].Items()[0].Int(), 2);
}

// A later level opens at once to those who had the points. It is told for all of them together, and again after each
// start of the game until the player has closed its window.
TEST_F(CookingTest, TellsOfWhatOpensLater) {
  using Counts = std::vector<size_t>;  // of levels and recipes
  // A list that is missing from the reply counts as 0, the same as an empty one.
  const auto visit = [this] {
    const Json reply = Ask("game/cookingInfo");
    Counts told;
    for (const char* kind : {"max_up_info/affection", "max_up_info/recipe"}) {
      const Json* const list = FindAt(reply, kind);
      told.push_back(list ? list->Items().size() : 0);
    }
    return told;
  };
  // Logging in stands for a start of the game; a visit without it is a later one in the same
  // session.
  const auto startAndVisit = [&] {
    Ask("game/login");
    return visit();
  };
  // More points than the levels open at this time can use. Two characters have them, yet the later
  // level is told in one entry, hence the 1 and not 2 below.
  Arrange([](Call& call) {
    for (const int chara : {3, 4}) GainLove(call, CharaId(chara), 5000);
    RenewKitchen(call).cookware[Cooktool::Oven] = 5000;
  });
  EXPECT_EQ(startAndVisit(), Counts({0, 0}));
  Pass(TimeSpan::FromDays(60));
  EXPECT_EQ(startAndVisit(), Counts({1, 1}));
  // Within the same session nothing is told twice, although no window has been closed yet.
  EXPECT_EQ(visit(), Counts({0, 0}));
  EXPECT_EQ(startAndVisit(), Counts({1, 1})) << "the game was killed at the first window";
  // Closes the window of the first entry in that list. The two kinds are noted separately, so the
  // recipe is still told at the next start.
  NoteAsSeen("max_up_info/affection/0");
  EXPECT_EQ(startAndVisit(), Counts({0, 1})) << "and then at the second";
  NoteAsSeen("max_up_info/recipe/0");
  EXPECT_EQ(startAndVisit(), Counts({0, 0}));
}

// What a battle drops is listed where the player looks for it.
TEST_F(CookingTest, TellsWhereIngredientsDrop) {
  std::map<int, Json> places;
  const Json kitchen = Ask("game/cookingInfo");
  for (const Json& place : kitchen["ingredient_places"].Items()) places.emplace(place.Int("item_id"), place);
  // at() throws if the kitchen doesn't list the ingredient, which fails the test.
  const Json& grown = places.at(int(cabbage));
  EXPECT_THAT(grown["drop_spots"].Items(), SizeIs(Gt(0u)));
  EXPECT_EQ(grown["drop_forging_trial_countries"].Write(), "[3]");
  EXPECT_EQ(grown["drop_forging_practice_countries"].Write(), "[3]");
  EXPECT_THAT(places.at(int(chocolate))["drop_forging_limited_stages"].Items(), SizeIs(Gt(1u)));
}

TEST_F(CookingTest, RestoresTpToWhoEatsAlone) {
  Report(1, {cabbage, egg, lemon}, 3, 3);
  // Spent TP leaves something to restore. Only 7 of the 20 come back with the first dish, so the 0
  // after the charcoal doesn't come from a lack of spent points.
  Arrange([](Call& call) { call.PayTp(20); });
  EXPECT_EQ(Serve(0).Int("recovered_tp"), 7);
  Report(1, {cabbage, egg, lemon, chocolate}, 3, 3);
  EXPECT_EQ(Serve(0).Int("recovered_tp"), 0) << "charcoal";
}

// By what serving brings, and by nothing else.
TEST_F(CookingTest, OpensEveryLoveStory) {
  Arrange([](Call& call) {
    for (int id = 1; id <= mainCharaCount; ++id) {
      const CharaId chara{id};
      const auto& stories = call.Master<StorySelectData::LoveScenarioTable>().GetScenarioChapterList(chara);
      ASSERT_FALSE(stories.empty());
      // Run once before any affection is gained, to show that the stories aren't open from the
      // start.
      UnlockEarnedStories(call);
      for (const auto& story : stories)
        EXPECT_FALSE(call.State<Stories>().unlocked[StoryType::Love].contains(story.id));
      // Sixty meals of this one reaction must be enough for a character's last story. The amount
      // comes from LoveFor, so a change of either the rewards or the thresholds can break this.
      for (int dish = 0; dish < 60; ++dish)
        GainLove(call, chara, LoveFor(EatResultType::Gratitude, CookResult::Complete));
      UnlockEarnedStories(call);
      for (const auto& story : stories) EXPECT_TRUE(call.State<Stories>().unlocked[StoryType::Love].contains(story.id));
    }
  });
  EXPECT_THAT(State<PresentBox>().presents, SizeIs(Gt(21u)));
}

TEST_F(CookingTest, TeachesTheFirstDish) {
  Arrange([](Call& call) {
    // Puts the player back at the beginning of the lesson and without two of its ingredients. The
    // report below can only succeed if the server sees to those itself.
    call.State<Tutorials>().cooking = 0;
    call.State<Items>().counts.erase(pork);
    call.State<Items>().counts.erase(cabbage);
  });
  Ask("game/cookingInfo");
  EXPECT_EQ(Report(1, {cabbage, egg, lemon, pork, pork}, 2, 1)["cooking_data"].Int("tutorial_status"), 1);
  EXPECT_EQ(Serve(2).Int("giving_food_result"), int(EatResultType::Hungry));
  // The lesson's status goes from 0 to 1 with the cooking and to 2 with the serving.
  EXPECT_EQ(Ask("game/mahoShaInfo").Int("cooking_tutorial_status"), 2);
}

TEST_F(CookingTest, CooksForAParty) {
  // The same order succeeds further down, so it is the missing release that is refused here.
  EXPECT_NE(StatusOf("game/cookingPartyModeCookwareBuy", R"({"item_id":28})"), 0) << "it isn't released";
  MasterCookware();
  Arrange([](Call& call) {
    call.Grant(en, 100000);
    call.Grant(egg, 100);
  });
  EXPECT_TRUE(User().Bool("cooking_party_mode_released_flag"));
  Ask("game/cookingPartyModeCookwareBuy", R"({"item_id":28})");
  EXPECT_NE(StatusOf("game/cookingPartyModeStart", R"({"ingredients":{"3010":9}})"), 0) << "less than a serving";

  // Counted after the refused start with 9 eggs, so this doesn't show whether that one took any.
  const int before = Count(egg);
  Ask("game/cookingPartyModeStart", R"({"ingredients":{"3010":30}})");
  EXPECT_EQ(Count(egg), before - 30);
  EXPECT_NE(StatusOf("game/eatPartyModeCookedFood", R"({"char_ids":[1]})"), 0) << "it still cooks";
  Pass(TimeSpan::FromHours(2));
  // Asked twice because the answer must not use up the food: 30 eggs at ten a serving are 3
  // servings both times.
  for (int i = 0; i < 2; ++i)
    EXPECT_EQ(Ask("game/cookingPartyModeEnd")["cooking_result_party_mode"].Int("food_count"), 3);
  EXPECT_NE(StatusOf("game/eatPartyModeCookedFood", R"({"char_ids":[1,2,3,4]})"), 0) << "more guests than servings";
  // A guest may be named only once, even though there are servings enough.
  EXPECT_NE(StatusOf("game/eatPartyModeCookedFood", R"({"char_ids":[1,1]})"), 0);
  const Json eaten = Ask("game/eatPartyModeCookedFood", R"({"char_ids":[1,2]})");
  // The serving left over goes to the guest named first, who therefore ends with more affection.
  EXPECT_GT(eaten["after_affections"].Int("1"), eaten["after_affections"].Int("2")) << "three servings for two";
  // The two guests have eaten the whole pot, so there is nothing for another call to serve.
  EXPECT_NE(StatusOf("game/eatPartyModeCookedFood", R"({"char_ids":[1]})"), 0);
}

TEST_F(CookingTest, ACauldronLastsForTwentyServingsAndThreeAreSoldAMonth) {
  const std::string order = R"({"item_id":28})";
  // How many more of the first party cookware may still be bought.
  const auto cauldronsLeft = [this] { return User()["cookware_party_mode"].Items().at(0).Int("limit"); };
  MasterCookware();
  Arrange([](Call& call) { call.Grant(egg, 9000); });
  for (const int left : {2, 1, 0}) {
    Ask("game/cookingPartyModeCookwareBuy", order);
    EXPECT_EQ(cauldronsLeft(), left);
    // At ten eggs a serving, 30 and 170 make 3 + 17 = 20 servings, the whole life of a cauldron.
    // Buying is refused before each of the two, and possible again in the next round.
    for (const int eggs : {30, 170}) {
      EXPECT_NE(StatusOf("game/cookingPartyModeCookwareBuy", order), 0) << "it is still good";
      Ask("game/cookingPartyModeStart", fmt::format(R"({{"ingredients":{{"3010":{}}}}})", eggs));
      // Long enough even for the 17 servings, since eating is refused while the pot still cooks.
      Pass(TimeSpan::FromHours(12));
      Ask("game/eatPartyModeCookedFood", R"({"char_ids":[1]})");
    }
  }
  EXPECT_NE(StatusOf("game/cookingPartyModeCookwareBuy", order), 0) << "sold out";
  // Six waits of 12 hours make 3 days and these 30 make 33, which is longer than any month.
  Pass(TimeSpan::FromDays(30));
  EXPECT_EQ(cauldronsLeft(), 3) << "in another month";
}
