// The progress of a run at the tutorial spot (see tutorial_spot_info.h) towards its goal, and the advice and comments
// that the player gets.
#pragma once

#include "data/training/run_values.h"
#include "data/training/tutorial_tables.h"

namespace Ikusei {

using Goal = Manager::TrainingTutorialGoalTable::Info;
using AdviceRow = Manager::TutorialSpotAdviceTextTable::Info;
using ResultRow = Manager::TutorialSpotResultTextTable::Info;

// The values of a run on which goals and texts depend.
struct GoalFacts {
  ParamValue params;
  int score = 0, episodes = 0, successes = 0;
  int characteristics = 0, activatedSkills = 0, stamina = 0;
  ConditionType condition{};
  std::vector<ConditionType> conditionsSoFar;
  std::vector<int> usableSkills;      // their ids
  std::optional<double> averageLove;  // none without partners
};

struct GoalProgress {
  static GoalProgress Of(const Goal& goal, const GoalFacts& facts);

  float GetAchiveGoalRate() const;  // 1: the goal is reached; it may be more
  int GetAchiveGoalRateIntPercent() const;
  bool IsComplete() const { return GetAchiveGoalRateIntPercent() == 100; }
  std::string GetAchiveCurrentValueText() const;
  std::string GetGoalTargetValueText() const;
  std::string GetProgressText() const;  // "3 / 5"

  std::optional<int> current;  // none for a goal without a measured value
  int target = 0;
};

// Returns the text of a row whose condition holds: a random one of those with the highest priority. Empty if none
// holds. isComplete: whether the run has reached its goal.
std::string GetAdviceText(std::vector<AdviceRow> rows, const GoalFacts& facts);
std::string GetResultText(std::vector<ResultRow> rows, const GoalFacts& facts, bool isComplete);

}  // namespace Ikusei
