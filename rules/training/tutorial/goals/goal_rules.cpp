/*
 * Measures a run against its tutorial goal and picks the texts that go with it. GoalProgress::Of
 * turns the goal and the facts into a current value and a target, from which the rate, the
 * percentage and the displayed text are derived. For texts, rows whose condition fails are dropped
 * first, then a row is drawn from those of the highest priority. The caller's rows stay untouched,
 * since the lists are passed by value.
 */
#include "training/tutorial/goals/goal_rules.h"

#include "data/training/random_manager.h"
#include "util/text.h"

namespace Ikusei {

// ---- progress

// A single target is measured in points; of several targets, the reached ones are counted.
static GoalProgress ProgressOfParams(const std::vector<int>& values, ParamValue params) {
  GoalProgress last{0, 0}, all{0, 0};
  const std::vector<int> currents = params.ToList();
  for (size_t i = 0; i < std::min(values.size(), currents.size()); ++i) {
    // A value below 1 means that this parameter has no target, so it counts neither as reached nor
    // as open.
    if (values[i] < 1) continue;
    last = {currents[i], values[i]};
    *all.current += currents[i] >= values[i];
    ++all.target;
  }
  // With the single target 300 and a parameter at 250 this gives 250 / 300. With targets 100 and
  // 300 and parameters at 120 and 250 it gives 1 / 2. Without targets it stays 0 / 0, which has
  // the rate 0.
  return all.target == 1 ? last : all;
}

GoalProgress GoalProgress::Of(const Goal& goal, const GoalFacts& facts) {
  using enum Manager::TrainingTutorialGoalType;
  switch (goal.type) {
    case CollectEpisode:
      return {facts.episodes, goal.num};
    case Score:
      return {facts.score, goal.num};
    case PartSuccess:
      return {facts.successes, goal.num};
    case MultiParam:
      return ProgressOfParams(goal.value, facts.params);
    default:
      // Without a current value the rate is 0, so such a goal never counts as complete here, and
      // its value text is "error".
      return {std::nullopt, goal.num};
  }
}

float GoalProgress::GetAchiveGoalRate() const { return current && target > 0 ? float(*current) / float(target) : 0; }
// Rounding down keeps 299 of 300 at 99 %, so that a goal isn't shown as complete too early. The
// cap lets IsComplete compare with exactly 100 even when the target is exceeded.
int GoalProgress::GetAchiveGoalRateIntPercent() const { return std::min(FloorToInt(GetAchiveGoalRate() * 100), 100); }
std::string GoalProgress::GetAchiveCurrentValueText() const {
  return current ? Util::Get3DigitSring(*current) : "error";
}
std::string GoalProgress::GetGoalTargetValueText() const { return Util::Get3DigitSring(target); }

std::string GoalProgress::GetProgressText() const {
  const std::string value = GetAchiveCurrentValueText();
  return (IsComplete() ? "<color=#f54bb1>" + value + "</color>" : value) + " / " + GetGoalTargetValueText();
}

// ---- texts

namespace {

enum class AdviceTerms { lowParam = 1, skillUnused, tired, lowLove, condition, always };
enum class ResultTerms { lowParam = 1, fewCharacteristics, hadCondition, fewSkills, fewEpisodes, complete, always };
constexpr int sumOfParams = 7;  // stands for the sum of all parameters

bool IsParamLow(const GoalFacts& facts, int param, int most) {
  // This has to come before the conversion to ParamType, which has no member for the sum.
  if (param == sumOfParams) return facts.params.GetTotalVal() <= most;
  return IkuseiUtil::IsParam(ParamType(param)) && facts.params.GetVal(ParamType(param)) <= most;
}

bool Holds(const AdviceRow& row, const GoalFacts& facts) {
  switch (AdviceTerms(row.advice_terms_id)) {
    case AdviceTerms::lowParam:
      return IsParamLow(facts, row.terms_param1, row.terms_param2);
    case AdviceTerms::skillUnused:
      return facts.characteristics <= row.terms_param1 && std::ranges::count(facts.usableSkills, row.terms_param2) > 0;
    case AdviceTerms::tired:
      return facts.stamina <= row.terms_param1;
    case AdviceTerms::lowLove:
      // Without partners there is no average, and the row doesn't hold; a missing average must not
      // pass for a love of 0.
      return facts.averageLove && *facts.averageLove <= row.terms_param1;
    case AdviceTerms::condition:
      return facts.condition == ConditionType(row.terms_param1);
    case AdviceTerms::always:
      return true;
  }
  // Reached for an id that the enumeration doesn't name: such a row is never shown.
  return false;
}

bool Holds(const ResultRow& row, const GoalFacts& facts, bool isComplete) {
  switch (ResultTerms(row.result_terms_id)) {
    case ResultTerms::lowParam:
      return IsParamLow(facts, row.terms_param1, row.terms_param2);
    case ResultTerms::fewCharacteristics:
      return facts.characteristics <= row.terms_param1;
    case ResultTerms::hadCondition:
      return std::ranges::count(facts.conditionsSoFar, ConditionType(row.terms_param1)) > 0;
    case ResultTerms::fewSkills:
      return facts.activatedSkills <= row.terms_param1;
    case ResultTerms::fewEpisodes:
      return facts.episodes <= row.terms_param1;
    case ResultTerms::complete:
      return isComplete;
    case ResultTerms::always:
      return true;
  }
  return false;
}

// Removes all rows but those of the highest priority, and returns a random one of these. `rows` must not be empty.
template <class Row>
Row DrawFromTop(std::vector<Row>& rows) {
  // The priority is copied out before the erasure, which moves rows about. The list is changed in
  // place, and GetAdviceText relies on finding only rows of the highest priority in it afterwards.
  const int top = std::ranges::max(rows, {}, &Row::priority).priority;
  std::erase_if(rows, [top](const Row& row) { return row.priority < top; });
  return rows[size_t(RandomManager::RollDice(int(rows.size())))];
}

bool IsAboutOneParam(const AdviceRow& row) {
  return AdviceTerms(row.advice_terms_id) == AdviceTerms::lowParam && row.terms_param1 != sumOfParams;
}

}  // namespace

// If the drawn advice is about a low parameter, returns the one about the parameter that lacks most.
std::string GetAdviceText(std::vector<AdviceRow> rows, const GoalFacts& facts) {
  std::erase_if(rows, [&](const AdviceRow& row) { return !Holds(row, facts); });
  if (rows.empty()) return {};
  // A copy, because the erasure below moves the elements of `rows`.
  const AdviceRow drawn = DrawFromTop(rows);
  if (!IsAboutOneParam(drawn)) return drawn.text;
  // The drawn row is itself about one parameter and survives this, so the list can't be empty when
  // the maximum is taken.
  std::erase_if(rows, std::not_fn(IsAboutOneParam));
  const auto shortfall = [&](const AdviceRow& row) {
    return row.terms_param2 - facts.params.GetVal(ParamType(row.terms_param1));
  };
  // If Passion is 250 with a limit of 300 and Cool is 80 with a limit of 200, the shortfalls are
  // 50 and 120, and the text about Cool wins. On a tie the earlier row does.
  return std::ranges::max_element(rows, {}, shortfall)->text;
}

std::string GetResultText(std::vector<ResultRow> rows, const GoalFacts& facts, bool isComplete) {
  const auto praises = [](const ResultRow& row) { return ResultTerms(row.result_terms_id) == ResultTerms::complete; };
  std::erase_if(rows, [&](const ResultRow& row) { return !Holds(row, facts, isComplete); });
  // Once the goal is reached, rows for completion displace all others, whatever their priorities.
  // This must happen before the draw, which looks at priorities alone.
  if (std::ranges::any_of(rows, praises)) std::erase_if(rows, std::not_fn(praises));
  return rows.empty() ? "" : DrawFromTop(rows).text;
}

}  // namespace Ikusei
