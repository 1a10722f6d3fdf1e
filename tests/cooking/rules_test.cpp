/*
 * Checks the rules of cooking as plain calculations, without scenes or a server. It covers the
 * ranks of the small games on both sides of their limits, the tracing of each magic circle, the
 * order of ingredients in a recipe row, the text form of a serving, and the sums by which the
 * cauldron counts servings and proposes how much to add.
 */
#include <gmock/gmock.h>

#include "cooking/common/serving.h"
#include "cooking/common/stuff_rules.h"
#include "cooking/games/magic_circle.h"
#include "cooking/games/ranks.h"
#include "cooking/party/cauldron.h"
#include "cooking/recipes/recipe_detail_window.h"
#include "data/items/item_tables.h"
#include "tests/data/sheets.h"

using namespace Cooking;
using namespace Manager;
using enum CookResult;
using testing::ElementsAre;

TEST(CookingRanks, FollowTheZones) {
  EXPECT_EQ(RankOfNeedle(-278), Complete);
  EXPECT_EQ(RankOfNeedle(-0.5f), Complete);
  EXPECT_EQ(RankOfNeedle(193.7f), Success);
  EXPECT_EQ(RankOfNeedle(193.8f), GreatSuccess);
  // Angles that differ by a full turn must rank alike: -180 is 180 and -270 is 90. So -46 is 314
  // and still a Success, while -45 is 315, where Complete begins.
  const std::pair<float, CookResult> turns[] = {{90, Complete},       {179.9f, Complete}, {180, GreatSuccess},
                                                {-180, GreatSuccess}, {225, Success},     {-46, Success},
                                                {-45, Complete},      {-270, Complete}};
  for (const auto& [degrees, rank] : turns) EXPECT_EQ(RankOfRoulette(degrees), rank) << degrees;
  // The first number is the share filled, the second what went beside the lines. 74 with 17 is
  // just enough: one less filled or one more beside already costs the top rank.
  EXPECT_EQ(RankOfTracing(74, 17), GreatSuccess);
  EXPECT_EQ(RankOfTracing(73, 10), Success);
  EXPECT_EQ(RankOfTracing(80, 18), Success);
  EXPECT_EQ(RankOfTracing(61, 35), Complete);
  EXPECT_EQ(RankOfTracing(60, 0), Complete);
}

// Whoever follows the lines with a finger wins; whoever scribbles doesn't.
TEST(CookingMagicCircle, CanBeTraced) {
  // Shifts every stroke by 8 to the side and 8 across, as a finger that doesn't quite keep to the
  // line.
  constexpr Vec2 astray{8, -8};
  for (int pattern = 0; pattern < MagicCircle::patterns; ++pattern) {
    MagicCircle circle(pattern);
    const auto paths = circle.Paths();
    int painted = 0;
    for (const auto& path : paths)
      for (size_t i = 1; i < path.size(); ++i)
        circle.Stroke(path[i - 1] + astray, path[i] + astray, [&](int, int) { ++painted; });
    const MagicCircle::Score traced = circle.Count();
    EXPECT_EQ(RankOfTracing(traced.filled, traced.beside), GreatSuccess) << pattern;
    EXPECT_GT(painted, 0);
    // Lines over the whole width, 20 apart, paint beside the pattern as well. They go onto the
    // traced circle, so a good tracing is spoilt by scribbling afterwards.
    for (float y = 0; y < MagicCircle::size; y += 20) circle.Stroke({0, y}, {MagicCircle::size, y}, [](int, int) {});
    const MagicCircle::Score scribbled = circle.Count();
    EXPECT_EQ(RankOfTracing(scribbled.filled, scribbled.beside), Complete) << pattern;
  }
}

TEST(CookingRecipeRow, ShowsWhatIsRequiredFirst) {
  // Turns plain numbers into item ids and back, so that the cases below stay readable.
  const auto row = [](std::vector<int> required, std::vector<int> last) {
    const auto ids = [](const std::vector<int>& numbers) {
      std::vector<ItemID> items;
      for (const int number : numbers) items.push_back(ItemID(number));
      return items;
    };
    std::vector<int> shown;
    for (const ItemID item : CombineIngredients(ids(required), ids(last)).items) shown.push_back(int(item));
    return shown;
  };
  EXPECT_THAT(row({1, 2, 3}, {}), ElementsAre(1, 2, 3));
  // The 3, 2 and 1 of the last cooking are covered by what is required, so only 8 and 9 are added.
  EXPECT_THAT(row({1, 2, 3}, {3, 2, 1, 8, 9}), ElementsAre(1, 2, 3, 8, 9));
  EXPECT_THAT(row({1}, {1, 1}), ElementsAre(1, 1)) << "required once, used twice";
  // The row ends after five items.
  EXPECT_THAT(row({}, {1, 2, 3, 4, 5, 6}), ElementsAre(1, 2, 3, 4, 5));
}

TEST(CookingServing, IsReadBackOrCountsAsAbsent) {
  const Serving serving{.chara = CharaId(2),
                        .food = FoodId(1),
                        .taste = Taste::Delicious,
                        .result = Success,
                        .reaction = EatResultType::Hungry,
                        .beforeAffection = 0,
                        .afterAffection = 50};
  // The order is character, food, taste, result, reaction, and affection before and after.
  EXPECT_EQ(Write(serving), "2#1#5#2#3#0#50");
  EXPECT_EQ(Write(ReadServing("2#1#5#2#3#0#50").value()), Write(serving));
  // Too few fields, a letter for a number, and numbers outside the known characters, tastes or
  // results all count as no serving.
  for (const char* text :
       {"", "2#1", "2#1#5#2#3#0#x", "22#1#5#2#3#0#50", "0#1#5#2#3#0#50", "2#1#9#2#3#0#50", "2#1#5#0#3#0#50"})
    EXPECT_FALSE(ReadServing(text)) << text;
}

class CauldronTest : public testing::Test {
 protected:
  // Made anew from the fields at each call, so a test only has to change chosen or endurance.
  Cauldron Pot() const { return {numbers, items, endurance, chosen}; }

  // Ingredients of the rarities N, R, SR and SSR are worth 10, 25, 60 and again 60; 100 make a serving.
  const CookingGlobalTable numbers = TableOf<CookingGlobalTable>({{"1", "1", "10"},
                                                                  {"2", "1", "25"},
                                                                  {"3", "1", "60"},
                                                                  {"4", "1", "100"},
                                                                  {"5", "1", "20"},
                                                                  {"6", "1", "0"},
                                                                  {"7", "1", "1000"},
                                                                  {"8", "1", "3"},
                                                                  {"9", "1", "91"}});
  // The ids equal the rarities in the seventh column, so items 1, 2 and 4 are worth 10, 25 and 60.
  const ItemTable items = TableOf<ItemTable>({{"1", "1", "a", "", "", "11", "1", "", "", "99", "", "0"},
                                              {"2", "1", "b", "", "", "11", "2", "", "", "99", "", "0"},
                                              {"4", "1", "d", "", "", "11", "4", "", "", "99", "", "0"}});
  // Limits the servings: five at most, that is 500 points.
  int endurance = 5;
  std::map<ItemID, int> chosen;
};

TEST_F(CauldronTest, CountsServings) {
  EXPECT_EQ(Pot().Servings(), 0);
  EXPECT_EQ(Pot().Gauge(), 0);
  chosen = {{ItemID(2), 10}};
  // 10 x 25 = 250 points make two servings, and the remaining 50 fill half of the gauge.
  EXPECT_EQ(Pot().Servings(), 2);
  EXPECT_FLOAT_EQ(Pot().Gauge(), 0.5f);
  chosen = {{ItemID(1), 20}};
  // 200 points leave no remainder, yet the gauge shows full and not empty. Only a pot without
  // ingredients shows 0.
  EXPECT_EQ(Pot().Gauge(), 1) << "whole servings";
  EXPECT_FALSE(Pot().IsFull());
  chosen = {{ItemID(4), 20}};
  // 20 x 60 = 1200 points would be enough for twelve.
  EXPECT_EQ(Pot().Servings(), 5) << "the cauldron makes no more";
  EXPECT_TRUE(Pot().IsFull());
}

TEST_F(CauldronTest, StepsNoFurtherThanNeeded) {
  EXPECT_EQ(Pot().StepOfTen(ItemID(1)), 10);
  chosen = {{ItemID(1), 47}};
  // 47 x 10 = 470 points, 30 short of the 500 that five servings take, so three more of this item
  // are enough.
  EXPECT_EQ(Pot().StepOfTen(ItemID(1)), 3);
  // One of 25 wouldn't cover them, so the step is rounded up to two.
  EXPECT_EQ(Pot().StepOfTen(ItemID(2)), 2) << "30 points are missing";
  EXPECT_EQ(Pot().StepToMost(ItemID(1)), 3);
  endurance = 0;
  // Without endurance no serving can be made, so nothing more is needed.
  EXPECT_EQ(Pot().StepOfTen(ItemID(1)), 0);
}
