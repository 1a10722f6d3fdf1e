// The rules of the scripted run and of the courtyard's goals, and what automatic training and the developers' window
// compute.
#include <gtest/gtest.h>

#include "training/auto/training_auto.h"
#include "training/debug/ikusei_debug_window.h"
#include "training/tutorial/forced/tutorial_course.h"
#include "training/tutorial/goals/goal_rules.h"

namespace Ikusei {
namespace {

using enum Manager::TrainingTutorialGoalType;

// Turns 7 and 8 are free. Praise comes in the turn after the first rest, so resting in 7 gives 8
// and resting only in 8 gives 9. Without a rest, the interaction of turn 8 fails, no turn is
// praised and turn 9 allows only a rest.
TEST(TutorialCourseTest, TheFreeTurnsLeadToOneRestWhateverIsChosen) {
  const struct {
    bool restsIn7, restsIn8;
    int praiseTurn;
    CommuResultType turn8;
  } cases[] = {{true, false, 8, CommuResultType::Success},
               {true, true, 8, {}},
               {false, true, 9, {}},
               {false, false, 0, CommuResultType::Failed}};
  for (const auto& [restsIn7, restsIn8, praiseTurn, turn8] : cases) {
    SCOPED_TRACE(fmt::format("rests {} {}", restsIn7, restsIn8));
    TutorialCourse course;
    // The cast gives both branches the type void, as the conditional operator needs when
    // RecordRest returns nothing.
    restsIn7 ? course.RecordRest(7) : void(course.RecordCommu(7, ParamType::Cool));
    if (restsIn8)
      course.RecordRest(8);
    else
      EXPECT_EQ(course.RecordCommu(8, ParamType::Cool), turn8);
    for (const int turn : {8, 9}) EXPECT_EQ(course.IsPraiseTurn(turn), turn == praiseTurn);
    EXPECT_EQ(course.EnabledButtons(9).commu, praiseTurn != 0);
    EXPECT_TRUE(course.EnabledButtons(9).rest);
    EXPECT_EQ(course.EnabledButtons(11), TutorialCourse::Buttons{});
  }
}

TEST(TutorialCourseTest, NamesTheHighestAndLowestParameterUnlessAllAreEqual) {
  EXPECT_TRUE(TutorialCourse::ExtremesOf({7, 7, 7, 7, 7}).areAllEqual);
  // The values stand in the order of ParamType, so 9 in the second place is Happy and 1 in the
  // fourth is Cool.
  const auto extremes = TutorialCourse::ExtremesOf({5, 9, 5, 1, 5});
  EXPECT_EQ(extremes.top, ParamType::Happy);
  EXPECT_EQ(extremes.bottom, ParamType::Cool);
}

TEST(GoalRulesTest, MeasuresEachKindOfGoal) {
  const GoalFacts facts{.params = {1250, 0, 30, 40, 0}, .score = 1800, .episodes = 3, .successes = 29};
  // Percentages are cut, not rounded, and end at 100: 29 of 30 is 96, and 1,800 of 1,500 is 100. A
  // goal with one parameter shows its value, while one with several counts those reached: 1250 and
  // 30 suffice but 40 misses 41, which makes 2 of 3. Parameters with a target of 0 are left out,
  // and a goal without targets gives 0 instead of dividing by zero.
  const std::tuple<Goal, int, std::string> cases[] = {
      {{.type = CollectEpisode, .num = 5}, 60, "3 / 5"},
      {{.type = Score, .num = 1500}, 100, "<color=#f54bb1>1,800</color> / 1,500"},
      {{.type = PartSuccess, .num = 30}, 96, "29 / 30"},
      {{.type = MultiParam, .value = {1500, 0, 0, 0, 0}}, 83, "1,250 / 1,500"},
      {{.type = MultiParam, .value = {100, 0, 30, 41, 0}}, 66, "2 / 3"},
      {{.type = MultiParam}, 0, "0 / 0"},
      {{}, 0, "error / 0"},
  };
  for (const auto& [goal, percent, text] : cases) {
    const GoalProgress progress = GoalProgress::Of(goal, facts);
    EXPECT_EQ(progress.GetProgressText(), text);
    EXPECT_EQ(progress.GetAchiveGoalRateIntPercent(), percent) << text;
  }
}

AdviceRow Advice(int terms, int param1, int param2, int priority, std::string text) {
  return {.advice_terms_id = terms, .terms_param1 = param1, .terms_param2 = param2, .priority = priority, .text = text};
}

TEST(GoalRulesTest, AdvisesByPriorityAndAboutTheParameterThatLagsMost) {
  const std::vector rows{Advice(6, 0, 0, 1, "any"),   Advice(1, 1, 100, 2, "passion"), Advice(1, 4, 100, 2, "cool"),
                         Advice(3, 30, 0, 3, "rest"), Advice(4, 10, 0, 4, "love"),     Advice(2, 0, 12, 5, "skill")};
  const ParamValue high{101, 0, 0, 101, 0};
  // Among the rows that apply, the highest priority number wins, so "any" is left for when nothing
  // else fits. Passion and cool share a priority, and the larger gap to 100 decides: 90 and 20 lag
  // by 10 and 80, hence cool. At an equal gap the earlier row wins. Rest applies at a stamina of
  // 30 but not at 31. The skill row no longer applies once there is a characteristic.
  const std::pair<GoalFacts, std::string> cases[] = {
      {{.params = high, .stamina = 31}, "any"},
      {{.params = {90, 0, 0, 20, 0}, .stamina = 31}, "cool"},
      {{.params = {20, 0, 0, 20, 0}, .stamina = 31}, "passion"},
      {{.stamina = 30}, "rest"},
      {{.averageLove = 10}, "love"},
      {{.usableSkills = {12}}, "skill"},
      {{.characteristics = 1, .usableSkills = {12}}, "rest"},
  };
  for (const auto& [facts, text] : cases) EXPECT_EQ(GetAdviceText(rows, facts), text);
  // Without a row that applies the text is empty.
  EXPECT_EQ(GetAdviceText({rows[3]}, {.stamina = 100}), "");
}

TEST(GoalRulesTest, AReachedGoalIsPraisedWhateverElseHolds) {
  const std::vector<ResultRow> rows{{.result_terms_id = 6, .priority = 1, .text = "praise"},
                                    {.result_terms_id = 7, .priority = 2, .text = "again"},
                                    {.result_terms_id = 3, .terms_param1 = 5, .priority = 3, .text = "injury"}};
  // The injury row fits as well, yet a reached goal yields the praise, whose priority number is
  // the lowest. If the goal is missed, the highest number among the fitting rows wins, which is
  // injury, or "again" without one.
  const GoalFacts injured{.conditionsSoFar = {ConditionType::Injury}};
  EXPECT_EQ(GetResultText(rows, injured, true), "praise");
  EXPECT_EQ(GetResultText(rows, injured, false), "injury");
  EXPECT_EQ(GetResultText(rows, {}, false), "again");
}

TEST(TrainingAutoTest, TimesShowTotalHoursAndWholeSeconds) {
  // 309.8 seconds are 5 minutes and 9.8 seconds, and the fraction is dropped. Hours run past 24
  // instead of turning into days.
  EXPECT_EQ(TrainingAutoStrings::FormatTime(TimeSpan::FromSeconds(26 * 3600 + 309.8)), "26:05:09");
  EXPECT_EQ(TrainingAutoStrings::FormatTime({}), "0:00:00");
}

TEST(IkuseiDebugWindowTest, SkipsCharacteristicsThatAreNoNumbers) {
  // The x and the empty entry are dropped, and parsing goes on behind them.
  EXPECT_EQ(ParseCharacteristicList("12,x,,7"), (std::vector{CharacteristicId(12), CharacteristicId(7)}));
}

}  // namespace
}  // namespace Ikusei
