// The constants of the report mode, in which the results of commus are recorded, and the effects of these records.
#pragma once

#include "data/training/run_values.h"
#include "training/rules/mode_constants.h"

namespace Ikusei::Report {

enum Constant {
  consumeTurn,  // not used
  consumeStamina,
  conditionCoeff1,
  conditionCoeff2,
  greatSuccessFlowerLotteryRate,  // followed by the other flowers, in their order
  noFlowerLotteryRate = 8,
  // The effect of the first cell, followed by those of the other cells, in their order.
  userExpBonusVeryGoodAndFailed,
  limitUserExpBonusFailed = 24,
  limitEnBonusSuccess,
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
  std::vector<int> plain = std::vector<int>(cells), atChance = std::vector<int>(cells);

  int GetEffectNum(const ModeConstants& constant, size_t idx) const;
  int GetEffectSum(const ModeConstants& constant, CommuResultType result) const;
};

}  // namespace Ikusei::Report
