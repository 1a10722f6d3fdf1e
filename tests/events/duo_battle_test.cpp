/*
 * Checks the duo battle's timing game from its rules up to its screen. Pure functions come first:
 * judging arrows, counting experience and cutting a gain into gauge steps. Then the two stored
 * parts of a battle, its draw and its results, go through device storage and back. The last
 * fixture runs the bar itself, stepping frames by hand, on the same layout the pure test judges.
 */
#include "engine/input/pointer.h"
#include "engine/widgets/canvas.h"
#include "events/duo_battle/duo_battle_bar.h"
#include "events/duo_battle/duo_battle_saves.h"
#include "tests/data/sheets.h"
#include "tests/resources/game_test.h"
#include "util/storage/settings.h"

using namespace DuoBattle;
using enum MiniGameResult;

namespace {

// The widths add up to 540 around a middle of 0, so GreatSuccess reaches from -50 to 50, Success
// on to 140 either way, and Failure to 270.
constexpr BarLayout bar{{{Failure, 130}, {Success, 90}, {GreatSuccess, 100}, {Success, 90}, {Failure, 130}}};

TEST(DuoBattleTest, TheLeftArrowDecidesAndNearArrowsMeetInTheMiddle) {
  // Bounds belong to the better zone: 50 and 140 still count, 51 and 141 don't. In the last case
  // the right arrow is far out at -200, yet the left one at 40 decides.
  const struct {
    Arrows arrows;
    MiniGameResult result;
  } cases[] = {{{0, 0}, GreatSuccess}, {{-50, 50}, GreatSuccess}, {{51, -51}, Success},      {{-140, 140}, Success},
               {{-141, 141}, Failure}, {{260, -260}, Failure},    {{40, -200}, GreatSuccess}};
  for (const auto& [arrows, result] : cases) EXPECT_EQ(Judge(bar, arrows), result) << arrows.left;
  // Arrows 19.9 apart are pulled to 0, while those 20 apart stay where they are.
  EXPECT_EQ(Centred({-9.9f, 10}).left, 0);
  EXPECT_EQ(Centred({-10, 10}).left, -10);
}

TEST(DuoBattleTest, ExperienceIsRoundedUpBeforeItIsMultiplied) {
  const StageRules stage{
      .duo_exp_base = 15, .exp_rate_failure = 5, .exp_rate_success = 11, .exp_rate_great_success = 20};
  // Rates are in tenths: 15 * 11 / 10 is 16.5, rounded up to 17 and doubled to 34. Rounding after
  // the doubling would give 33.
  EXPECT_EQ(StageExp(stage, Success, 2), 34);
  EXPECT_EQ(StageExp(stage, Failure, 1), 8);
  EXPECT_EQ(StageExp(stage, GreatSuccess, 3), 90);
}

TEST(DuoBattleTest, TheGaugeRisesThroughEachLevelAndStopsAtTheLast) {
  const auto levels =
      TableOf<DevereruDuoLevelTable>({{"1", "0", "0", "1"}, {"2", "10", "100", "1"}, {"3", "10", "300", "2"}});
  const auto steps = [&](int exp, int gained) {
    std::vector<std::string> texts;
    for (const auto& [level, fill, isLevelUp] : GaugeSteps(levels, exp, gained))
      texts.push_back(fmt::format("{}:{:.2f}{}", level, fill, isLevelUp ? "!" : ""));
    return fmt::format("{}", fmt::join(texts, " "));
  };
  EXPECT_EQ(steps(20, 30), "1:0.50");
  EXPECT_EQ(steps(20, 80), "1:1.00! 2:0.00");
  // The third column of the table is the total at which a level begins. 150 is 50 into the 200
  // between levels 2 and 3, hence 0.25.
  EXPECT_EQ(steps(20, 130), "1:1.00! 2:0.25");
  EXPECT_EQ(steps(20, 999), "1:1.00! 2:1.00!");
  EXPECT_EQ(steps(300, 50), "");
}

class DuoBattleSavesTest : public GameTest {
 protected:
  // Cost rate 4 is the one row here, so a save that names 4 can be read and one that names 9
  // can't.
  DuoBattleSavesTest() { Fill(store.devereruCostRateTable, {{"4", "5", "0"}}); }
};

TEST_F(DuoBattleSavesTest, ABattleGoesOnWhereItStopped) {
  // Nothing stored is no failure: LoadSaves still returns a value, without a lottery.
  EXPECT_FALSE(LoadSaves()->lottery);
  const DuoBattleLottery lottery = DrawBattle(3);
  Save(lottery);
  Save({.StageResults = {Failure, GreatSuccess}, .CostRateId = 4});
  const DuoBattleSaves saves = *LoadSaves();
  EXPECT_EQ(saves.lottery->disasterIds, lottery.disasterIds);
  EXPECT_EQ(saves.lottery->gaugeTypeIndexList, lottery.gaugeTypeIndexList);
  EXPECT_EQ(saves.lottery->dialogueSetId, 3);
  EXPECT_EQ(saves.result.StageResults, std::vector({Failure, GreatSuccess}));
  EXPECT_EQ(saves.result.CostRateId, 4);
}

TEST_F(DuoBattleSavesTest, WhatCantGoOnCountsAsUnreadable) {
  using namespace Util::PPKeys;
  const std::pair<std::string_view, const char*> broken[] = {
      {DuoBattleSaveData, "null"},
      {DuoBattleSaveData, "{"},
      {DuoBattleSaveData, R"({"duoBattleResultInfo":{"CostRateId":9}})"},
      {DuoBattleSaveData, R"({"duoBattleResultInfo":{"StageResults":[0]}})"},
      {DuoBattleSaveData, R"({"duoBattleResultInfo":{"StageResults":"3"}})"},
      {DuoBattleLotterySaveData, R"({"disasterIds":[1,2],"gaugeTypeIndexList":[0,0,0],"dialogueSetId":1})"},
      {DuoBattleLotterySaveData, R"({"disasterIds":[1,2,18],"gaugeTypeIndexList":[0,0,0],"dialogueSetId":1})"},
      {DuoBattleLotterySaveData, R"({"disasterIds":[1,2,3],"gaugeTypeIndexList":[0,0,9],"dialogueSetId":1})"}};
  for (const auto& [key, text] : broken) {
    Util::SaveString(key, text);
    EXPECT_FALSE(LoadSaves()) << text;
    // A broken result left in place would keep the lottery cases after it from loading, whatever
    // their own text.
    Util::Delete(key);
  }
}

// The bar alone, on a canvas.
class DuoBattleBarTest : public GameTest {
 protected:
  DuoBattleBarTest() {
    AllowError("9376");  // there is no server to give its sounds
    Object& canvas = Object::Create("Canvas");
    canvas.Add<Canvas>();
    game = Instantiate<DuoBattleMiniGameBar>(&canvas);
    game->Prepare(bar, 5);
    game->Fade(1, 0);
    game->StartTask(Play());
  }
  Task<> Play() { result = co_await game->AwaitInteractiveGauge(0); }
  float LeftArrow() const { return game->object.Find("Left")->AnchoredPosition().x; }
  void Touch() {
    Pointer::Press({360, 640});
    Step(1. / 60);
    Pointer::Release();
  }

  Ref<DuoBattleMiniGameBar> game;
  std::optional<MiniGameResult> result;
};

TEST_F(DuoBattleBarTest, ATouchIsJudgedWhereTheArrowsWereDrawn) {
  while (LeftArrow() < -50) Step(1. / 60);  // it has just been drawn in the best zone
  const float seen = LeftArrow();
  Touch();
  // Touch steps one more frame, yet the arrow must stand where it was last seen.
  EXPECT_EQ(LeftArrow(), seen);
  EXPECT_EQ(result, GreatSuccess);
}

TEST_F(DuoBattleBarTest, AHandThatIsAFewFramesOffStillHitsTheBestZone) {
  while (LeftArrow() < 0) Step(1. / 60);
  Step(1. / 60, 6);
  Touch();
  EXPECT_EQ(result, GreatSuccess);
}

}  // namespace
