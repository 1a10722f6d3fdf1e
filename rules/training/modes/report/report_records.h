// The constants of the report mode, in which the results of commus are recorded, and the effects of these records.
#pragma once

#include "data/training/run_values.h"
#include "training/rules/mode_constants.h"

namespace Ikusei::Report {

enum Constant {
  consumeTurn,  // not used
  consumeStamina,
  // The condition changes at a turn's start with a chance of conditionCoeff2 for each turn that it has lasted beyond
  // conditionCoeff1.
  conditionCoeff1,
  conditionCoeff2,
  // The weights of the flowers that an interaction may bring, in the order of ReportFlowerType, and of none.
  greatSuccessFlowerLotteryRate,
  noFlowerLotteryRate = 8,
  // The effect of the first cell, followed by those of the other cells, in their order.
  userExpBonusVeryGoodAndFailed,
  limitUserExpBonusFailed = 24,  // the highest effect of all plain failures together ...
  limitEnBonusSuccess,           // ... and of all plain successes
  // A chance names a condition and a result for some turns; a match counts twice. The fewest and the most turns, then
  // the weights of the conditions and of the results.
  lowestTurnReportChnace,
  highestTurnReportChance,
  reportChanceLotteryRateConditionVeryGood,
  reportChanceLotteryRateConditionGood,
  reportChanceLotteryRateConditionNormal,
  reportChanceLotteryRateConditionCold,
  reportChanceLotteryRateConditionInjury,
  reportChanceLotteryRateResultGreatSuccess,
  reportChanceLotteryRateResultSuccess,
  reportChanceLotteryRateResultFailed,
};

// The cells of a report: failures, successes and great successes, five each by the condition, from very good to
// injured.
constexpr size_t cells = 15, conditions = 5;
size_t GetCommuReportIdx(ConditionType condition, CommuResultType result);

constexpr int cardExpOfAPart = 25;  // per cent more for the trained card, with each part

// The records of a run, and their effects in per cent.
struct ReportRecords {
  // How many results each cell has: plain ones, and those that matched a chance.
  std::vector<int> plain = std::vector<int>(cells), atChance = std::vector<int>(cells);

  int GetEffectNum(const ModeConstants& constant, size_t idx) const;              // the effect of one cell
  int GetEffectSum(const ModeConstants& constant, CommuResultType result) const;  // of all cells with this result
};

}  // namespace Ikusei::Report
