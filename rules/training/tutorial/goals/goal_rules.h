// A run's progress towards a goal of the courtyard, and the twins' lines about it.
#pragma once

#include "data/training/run_values.h"
#include "data/training/tutorial_tables.h"

namespace Ikusei {

using Goal = Manager::TrainingTutorialGoalTable::Info;
using AdviceRow = Manager::TutorialSpotAdviceTextTable::Info;
using ResultRow = Manager::TutorialSpotResultTextTable::Info;

// The values of a run that goals and texts test.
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

  float GetAchiveGoalRate() const;  // 1: reached; it may be more
  int GetAchiveGoalRateIntPercent() const;
  bool IsComplete() const { return GetAchiveGoalRateIntPercent() == 100; }
  std::string GetAchiveCurrentValueText() const;
  std::string GetGoalTargetValueText() const;
  std::string GetProgressText() const;  // "3 / 5"

  std::optional<int> current;  // none for a goal that measures nothing
  int target = 0;
};

// One of the rows whose conditions hold, by chance among those of the highest priority. Empty when none holds.
std::string GetAdviceText(std::vector<AdviceRow> rows, const GoalFacts& facts);
std::string GetResultText(std::vector<ResultRow> rows, const GoalFacts& facts, bool isComplete);

}  // namespace Ikusei
