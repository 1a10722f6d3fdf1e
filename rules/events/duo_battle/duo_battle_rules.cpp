/*
 * Computes a battle's experience, supplies and judges the timing bar, and works out how the level
 * gauge rises. The functions keep no state of their own. A layout from BarsOf goes into Judge with
 * the stopped arrows, and the result selects the rate in StageExp; FillOf and GaugeSteps depend on
 * the level table alone.
 */
#include "events/duo_battle/duo_battle_rules.h"

namespace DuoBattle {

using enum MiniGameResult;

// ---- experience

int RateOf(const StageRules& stage, MiniGameResult result) {
  if (result == GreatSuccess) return stage.exp_rate_great_success;
  return result == Success ? stage.exp_rate_success : stage.exp_rate_failure;
}

int StageExp(const StageRules& stage, MiniGameResult result, int costRate) {
  // Adding 9 rounds the tenths up before the price factor applies: rate 15, base 5 and costRate 2
  // give 84 / 10 = 8, then 16; multiplying first would give 15.
  return (RateOf(stage, result) * stage.duo_exp_base + 9) / 10 * costRate;
}

// ---- the timing bar

std::span<const BarLayout> BarsOf(int stage) {
  // At bar_speed 6 the arrows take at least a sixth of a second to cross the best zone, which a careful player can hit.
  static constexpr BarLayout wide{
      {{Failure, 110}, {Success, 100}, {GreatSuccess, 120}, {Success, 100}, {Failure, 110}}};
  static constexpr BarLayout middle{
      {{Failure, 130}, {Success, 90}, {GreatSuccess, 100}, {Success, 90}, {Failure, 130}}};
  static constexpr BarLayout split{
      {{Failure, 90}, {GreatSuccess, 80}, {Success, 200}, {GreatSuccess, 80}, {Failure, 90}}};
  static constexpr BarLayout narrow{{{Failure, 150}, {Success, 80}, {GreatSuccess, 80}, {Success, 80}, {Failure, 150}}};
  static constexpr BarLayout edges{
      {{GreatSuccess, 70}, {Success, 90}, {Failure, 220}, {Success, 90}, {GreatSuccess, 70}}};
  static constexpr BarLayout first[] = {wide, middle}, second[] = {middle, split}, third[] = {narrow, split, edges};
  constexpr std::span<const BarLayout> stages[stageCount] = {first, second, third};
  // The stage must be 1 to stageCount. The span points into static arrays, so it outlives the
  // call.
  return stages[stage - 1];
}

double SweepSeconds(int barSpeed) { return 7. / barSpeed; }

Arrows Centred(Arrows arrows) {
  constexpr float nearness = 20;
  return std::abs(arrows.left - arrows.right) < nearness ? Arrows{0, 0} : arrows;
}

// On the border of two zones the better one counts.
static MiniGameResult ZoneAt(const BarLayout& bar, float position) {
  MiniGameResult best = Failure;
  float begin = 0;
  // The bar is centred on 0: the lengths of wide add up to 540, so it begins at -270.
  for (const BarSegment& segment : bar) begin -= segment.length / 2;
  for (const BarSegment& segment : bar) {
    const float end = begin + segment.length;
    // max relies on the enum's numbers rising with the quality of the result. A position outside
    // the bar stays a Failure.
    if (position >= begin && position <= end) best = std::max(best, segment.result);
    begin = end;
  }
  return best;
}

MiniGameResult Judge(const BarLayout& bar, Arrows arrows) { return ZoneAt(bar, arrows.left); }

// ---- the level gauge

float FillOf(const DevereruDuoLevelTable& levels, int exp) {
  const auto& level = *levels.GetLevelInfo(exp);
  const int span = levels.GetNextExpDifference(level);
  // A span of 0 counts as a full gauge; dividing by it would be invalid.
  return span == 0 ? 1 : std::clamp(float(exp - level.sum_duo_exp) / float(span), 0.f, 1.f);
}

std::vector<GaugeStep> GaugeSteps(const DevereruDuoLevelTable& levels, int exp, int gained) {
  std::vector<GaugeStep> steps;
  const int end = exp + gained;
  for (auto* level = levels.GetLevelInfo(exp); !levels.IsMaxLevel(*level); level = levels.GetInfo(level->level + 1)) {
    // Reaching the threshold exactly also levels up. If levels begin at 0, 100 and 250, exp 50 and
    // gained 100 fill level 1, then level 2 to 50 / 150, and the loop stops.
    const bool isLevelUp = end >= level->sum_duo_exp + levels.GetNextExpDifference(*level);
    steps.push_back({level->level, isLevelUp ? 1 : FillOf(levels, end), isLevelUp});
    if (!isLevelUp) break;
  }
  return steps;
}

}  // namespace DuoBattle
