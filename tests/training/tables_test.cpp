/*
 * Checks the lookup rules of the training tables: how a row is chosen, what a missing one yields
 * and how texts and weights are applied. Most tests build a small table from rows of strings, so
 * the expected answer can be worked out from the rows alone. Random draws take their results from
 * rolls, and dice shows the number of sides asked for. The last test parses a party from JSON
 * instead.
 */
#include "data/training/motion_tables.h"
#include "data/training/tutorial_spot_info.h"
#include "tests/training/rules_test.h"

namespace Ikusei {
namespace {

using namespace Manager;
using namespace Manager::IkuseiData;
using TrainingTablesTest = RulesTest;

TEST_F(TrainingTablesTest, AModesConstantsAreFoundByPosition) {
  AllowError("Prophecy");
  AllowError("特集コマンドデータがありません");
  const auto table = TableOf<SpecialCommandConstant>({{"3", "0.5"}, {"5", "1"}, {"3", "2"}});
  // Positions count from 0 among the mode's own rows, 0.5 and 2, so the row of the other mode
  // between them is skipped.
  EXPECT_EQ(table.GetValue(SpecialCommandId::Prophecy, 1), 2);
  EXPECT_EQ(table.GetValue(SpecialCommandId::Prophecy, 2), 0);
  EXPECT_EQ(table.GetAllValue(SpecialCommandId::Talk), nullptr);
}

TEST_F(TrainingTablesTest, ASkillsMissingLevelReadsAsItsFirst) {
  const auto table = TableOf<TrainingSkillEffectTable>({{"", "1", "50", "2", "4", "5", "7"},
                                                        {"", "1", "50", "1", "7", "1#2", "0"},
                                                        {"", "1", "50", "2", "9", "9", "0"}});
  EXPECT_THAT(table.GetSkillinfoByLevelt(IkuSkillId(50), 1).at(0).value1_array, testing::ElementsAre(1, 2));
  // Level 3 has no rows, so the level of the skill's first row is used, which is 2 and not the
  // lowest. Its two rows supply 5, 7, 9 and 0 for #1 to #4.
  const auto& effects = table.GetSkillinfoByLevelt(IkuSkillId(50), 3);
  // #10 must stay as it is and not be read as #1 followed by a zero.
  EXPECT_EQ(table.GetValueReplacedDescription("#1 <1=#2> #3 #4 #10", effects, false), "5 7 9 0 #10");
  EXPECT_EQ(table.GetValueReplacedDescription("<1=#2>", effects, true), "<color=#ff1568>7</color>");
}

TEST_F(TrainingTablesTest, TheRewardsBeforeAndAfterAScore) {
  const auto table = TableOf<ResinPointRewardTable>(
      {{"1", "4", "1", "100", "1"}, {"1", "4", "2", "300", "1"}, {"1", "4", "3", "500", "1"}});
  // Both lookups leave out a reward at exactly the given score: 300 lies between 100 and 500. With
  // nothing before it, the point is -1.
  const PointRewardGroupID group{4};
  EXPECT_EQ(table.GetNextRewardInfoByPoint(group, 300).point, 500);
  EXPECT_EQ(table.GetLastRewardInfoByPoint(group, 300).point, 100);
  EXPECT_EQ(table.GetLastRewardInfoByPoint(group, 100).point, -1);
}

TEST_F(TrainingTablesTest, ARestIsDrawnAmongThoseOfTheSpot) {
  const auto table = TableOf<IkuRecoveryTable>(
      {{"1", "1", "", "2", "1", "", "", "30", ""}, {"2", "1", "", "2", "1", "", "", "70", "5#6"}});
  // At spot 5 both rests count, with weights 30 and 70, so a roll of 29 still gives the first and
  // 30 the second. The second row is limited to spots 5 and 6, so at spot 7 the die has only 30
  // sides.
  for (const auto [spot, roll, id] : {std::tuple(5, 29, 1), {5, 30, 2}, {7, 29, 1}}) {
    rolls = {roll};
    EXPECT_EQ(table.GetRandomInfo(CharaId(1), RestResult::MiddleSuccess, ResinId(spot))->Id, id);
  }
  EXPECT_THAT(dice, testing::ElementsAre(100, 100, 30));
}

TEST_F(TrainingTablesTest, TheFriendOfATutorialPartyComesLast) {
  const auto card = [](int id, int slot) {
    return fmt::format(R"({{"card_id":{},"slot_type":{},"exp":0,"level":1,"max_level":9,"commu_bonus_rates":[0,0,0,0,0],
                           "card_limit_break":0}})",
                       id, slot);
  };
  const TutorialSpotPartyInfo parties(
      Parse(fmt::format(R"([{{"tutorial_goal_id":1,"cards":[{},{},{}]}}])", card(9, 2), card(2, 1), card(3, 1))));
  std::vector<int> ids;
  for (const auto& member : parties[TrainingTutorialGoalId(1)].cards) ids.push_back(member.card_id);
  // The card with slot type 2 goes to the last of five places although it is listed first. The
  // others fill up from the front, and 0 marks a free place.
  EXPECT_THAT(ids, testing::ElementsAre(2, 3, 0, 0, 9));
  EXPECT_FALSE(parties[TrainingTutorialGoalId(1)][2]) << "nobody comes along in a free place";
}

}  // namespace
}  // namespace Ikusei
