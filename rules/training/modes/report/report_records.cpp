/*
 * Maps a condition and a result to one of 15 cells and turns the counts in them into effects.
 */
#include "training/modes/report/report_records.h"

namespace Ikusei::Report {

static size_t FirstCellOf(CommuResultType result) {
  return result == CommuResultType::GreatSuccess ? 2 * conditions : result == CommuResultType::Success ? conditions : 0;
}

size_t GetCommuReportIdx(ConditionType condition, CommuResultType result) {
  constexpr std::array order{ConditionType::VeryGood, ConditionType::Good, ConditionType::Normal, ConditionType::Cold,
                             ConditionType::Injury};
  const auto place = size_t(std::ranges::find(order, condition) - order.begin());
  // An unknown condition gets place 5, which is cut to 4, the injury cell. Good with Success is 5
  // + 1 = 6.
  return FirstCellOf(result) + std::min(place, conditions - 1);
}

static int EffectOf(const ModeConstants& constant, size_t idx) {
  // The cells' constants must stay in one block: 9 for cell 0 up to 23 for cell 14, right before
  // limitUserExpBonusFailed.
  return constant[userExpBonusVeryGoodAndFailed + int(idx)];
}

int ReportRecords::GetEffectNum(const ModeConstants& constant, size_t idx) const {
  return EffectOf(constant, idx) * (plain[idx] + 2 * atChance[idx]);
}

// Only the effects of plain records are limited, and those of great successes aren't.
int ReportRecords::GetEffectSum(const ModeConstants& constant, CommuResultType result) const {
  int common = 0, chance = 0;
  for (size_t idx = FirstCellOf(result); idx < FirstCellOf(result) + conditions; ++idx) {
    common += EffectOf(constant, idx) * plain[idx];
    chance += 2 * EffectOf(constant, idx) * atChance[idx];
  }
  // Capped before the chance part is added: with a limit of 30, a plain 40 and a chance part of 10
  // give 40.
  if (result == CommuResultType::Failed) common = std::min(common, constant[limitUserExpBonusFailed]);
  if (result == CommuResultType::Success) common = std::min(common, constant[limitEnBonusSuccess]);
  return common + chance;
}

}  // namespace Ikusei::Report
