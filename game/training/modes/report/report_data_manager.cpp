/*
 * Adapts the common training rules to flowers and the report chance. UseFlower stores a flower,
 * the probability overrides then answer with fixed values, and ExecCommu lets the base class play
 * the interaction, counts its result, draws a new flower and clears the used one. AtStage draws
 * the chance on turn 1, and InReportChance decides which of the two record lists an interaction
 * goes to. This state lives in `own`, which Fields passes to the save archive.
 */
#include "training/modes/report/report_data_manager.h"

#include "data/training/part_result_info.h"
#include "training/rules/rules.h"
#include "training/rules/stages.h"
#include "training/saves/save_archive.h"

namespace Ikusei::Report {

std::string GetFlowerName(ReportFlowerType flower) {
  // Indexed by the enum's value, so the order must follow ReportFlowerType; None gives an empty
  // name.
  constexpr std::string_view names[] = {"", "大成功の花", "成功の花", "失敗の花", "体調変化の花"};
  return std::string(names[size_t(flower)]);
}

// The server expects great successes first.
static std::vector<int> GreatSuccessesFirst(const std::vector<int>& records) {
  std::vector<int> list;
  // Takes the rows from last to first but keeps the order inside each. With 15 cells and 5
  // conditions the result holds cells 10 to 14, then 5 to 9, then 0 to 4. The number of cells must
  // be a multiple of `conditions`, or the unsigned counter would wrap past zero.
  for (size_t group = cells; group > 0; group -= conditions)
    list.insert(list.end(), records.begin() + ptrdiff_t(group - conditions), records.begin() + ptrdiff_t(group));
  return list;
}

Manager::IkuseiData::SpecialCommandInfo ReportDataManager::GetSpecialCommandInfo() {
  return {.report_bonus_count = GreatSuccessesFirst(Records().plain),
          .report_chance_bonus_count = GreatSuccessesFirst(Records().atChance)};
}

// ---- beginning and saving

void ReportDataManager::SetUpMode() {
  // A resumed run must keep the flowers it had, so only a new one starts from zero.
  if (IsComeback) return;
  for (const ReportFlowerType flower : flowers) own->flowerNumDic.Add(flower, 0);
}

void ReportDataManager::Fields(SaveArchive& a) {
  a(82, own->flowerNumDic);
  a(83, own->records.plain);
  a(84, own->records.atChance);
  a(85, own->inUseFlower);
  a(86, own->reportChanceStartTurn);
  a(87, own->reportChanceDuration);
  a(88, own->reportChanceCondition);
  a(89, own->reportChanceCommuResult);
  // GreatSuccessesFirst, ExecCommu and the table on the screen index these lists by cell without
  // checking, so a save with another size is refused here.
  if (own->records.plain.size() != cells || own->records.atChance.size() != cells)
    throw BadSave("a report has fifteen cells");
  // The flower in use serves as an index into arrays of texts, so a value outside the enum must
  // not get in.
  if (own->inUseFlower < ReportFlowerType::None || own->inUseFlower > ReportFlowerType::Condition)
    throw BadSave("there is no such flower");
}

// ---- flowers

static ConditionType AnotherCondition(ConditionType current) {
  // Rolls again whenever the current condition comes up, so the flower never leaves the condition
  // as it was.
  for (;;)
    if (const auto drawn = ConditionType(RandomManager::RollDice(int(conditions)) + 1); drawn != current) return drawn;
}

// Checks neither the stock nor the stamina; callers rely on IsEnableFlower for that. A condition
// flower acts at once and leaves a flower already in use alone, while the other three wait for the
// next interaction and replace an earlier choice.
Notices ReportDataManager::UseFlower(ReportFlowerType flower) {
  Notices notices{NoticeInfo(GetFlowerName(flower) + "を飾った！")};
  if (flower == ReportFlowerType::Condition)
    notices.push_back(ChangeCondition(AnotherCondition(Condition())));
  else
    own->inUseFlower = flower;
  notices.push_back(AddStamina(-ConsumeStamina()));
  --own->flowerNumDic[flower];
  return notices;
}

ReportFlowerType ReportDataManager::LotteryFlower() {
  // Weight 0 stands for no flower and the next four follow `flowers`, so the drawn index is itself
  // the enum's value: index 3 is Failed. The four rate constants must therefore be consecutive and
  // in that order. A lottery without a winner counts as no flower.
  std::vector<int> weights{constant[noFlowerLotteryRate]};
  for (size_t i = 0; i < flowers.size(); ++i) weights.push_back(constant[greatSuccessFlowerLotteryRate + int(i)]);
  return ReportFlowerType(RandomManager::Lottery(weights).value_or(0));
}

// An injured character doesn't rest instead of an interaction whose result is determined by a flower.
bool ReportDataManager::IsForceRestExecCommu() {
  return !HasFixedResult() && IkuseiDataManager::IsForceRestExecCommu();
}

int ReportDataManager::GetCommuGreatSuccessProb(ParamType type) {
  if (InUseFlower() == ReportFlowerType::GreatSuccess) return 100;
  // A success flower needs 0 here as well as in GetCommuMissProb: ruling out both other results
  // leaves the plain success.
  return InUseFlower() == ReportFlowerType::Success ? 0 : IkuseiDataManager::GetCommuGreatSuccessProb(type);
}

int ReportDataManager::GetCommuMissProb(ParamType type) {
  if (InUseFlower() == ReportFlowerType::Failed) return 100;
  return HasFixedResult() ? 0 : IkuseiDataManager::GetCommuMissProb(type);
}

int ReportDataManager::GetDisplayCommuMissProb(ParamType type) {
  // With a flower in use the player sees the same fixed value the rules use; otherwise the common
  // display rule applies.
  return HasFixedResult() ? GetCommuMissProb(type) : IkuseiDataManager::GetDisplayCommuMissProb(type);
}

// The flower's effect lasts until the next interaction, so auto play doesn't rest before it.
bool ReportDataManager::RestsInAuto(ParamType commu) {
  return !HasFixedResult() && IkuseiDataManager::RestsInAuto(commu);
}

void ReportDataManager::ChangeGreatSuccessBySkill(ParamType type, CommuResultType& result) {
  // Under a success flower the skill is skipped, since it could change the result that the flower
  // promised.
  if (InUseFlower() != ReportFlowerType::Success) IkuseiDataManager::ChangeGreatSuccessBySkill(type, result);
}

// ---- interactions

static CommuResultType ResultOf(const Notices& notices) {
  // The common ExecCommu returns only notices, so the result is read back from value2 of its
  // result notice. Without such a notice the interaction counts as a success.
  const auto result = std::ranges::find(notices, NoticeType::CommuResult, &NoticeInfo::type);
  return result == notices.end() ? CommuResultType::Success : CommuResultType(result->value2);
}

Notices ReportDataManager::ExecCommu(ParamType type) {
  // The flower must still be in use during this call, because the overridden probabilities look at
  // it; it is cleared at the end. The condition is read after the call, so the record takes the
  // one the character has by then.
  Notices notices = IkuseiDataManager::ExecCommu(type);
  const CommuResultType result = ResultOf(notices);
  const bool matchesChance =
      InReportChance() && Condition() == ReportChanceCondition() && result == ReportChanceCommuResult();
  // Each interaction raises a single count in one of the two lists. A cell's total is therefore
  // the sum of both.
  ++(matchesChance ? own->records.atChance : own->records.plain)[GetCommuReportIdx(Condition(), result)];
  // After the kind of notice come condition, result and the chance flag, which the presenter reads
  // as value2, value3 and value4.
  notices.emplace_back(NoticeType::SpecialCommand, ReportNoticeType::Report, Condition(), result, int(matchesChance));

  if (const ReportFlowerType flower = LotteryFlower(); flower != ReportFlowerType::None) {
    ++own->flowerNumDic[flower];
    notices.emplace_back(NoticeType::SpecialCommand, ReportNoticeType::GetFlower, flower);
  }
  own->inUseFlower = ReportFlowerType::None;
  return notices;
}

int ReportDataManager::GetChangeConditionProbTurnStart() {
  // With conditionCoeff1 at 2 and conditionCoeff2 at 10, a count of 5 gives 10 * (5 - 2) = 30. A
  // count below the first coefficient gives a negative number, which is returned as it is.
  return constant[conditionCoeff2] * (State().conditionFixingTurnCount - constant[conditionCoeff1]);
}

// ---- the chance

bool ReportDataManager::InReportChance() {
  const int turn = CurrentTurnNo(), start = own->reportChanceStartTurn;
  // A start of 0 means that no chance has been drawn. Both ends count: start 3 with duration 2
  // covers turns 3, 4 and 5.
  return start > 0 && turn >= start && turn <= start + own->reportChanceDuration;
}

StageResult ReportDataManager::AtStage(ComebackTimingType stage, const std::function<StageResult()>& common) {
  // Drawn before the common stage runs, so a chance that starts on turn 1 is already in place for
  // it.
  if (stage == ComebackTimingType::OnStartTurn && CurrentTurnNo() == 1) LotteryReportChance();
  return common();
}

// Never draws the same pair twice in a row.
void ReportDataManager::LotteryReportChance() {
  // These two arrays and the weights below match by position, not by the enums' values; a change
  // in one needs the same change in its partner.
  constexpr std::array conditionOrder{ConditionType::Normal, ConditionType::Good, ConditionType::VeryGood,
                                      ConditionType::Cold, ConditionType::Injury};
  constexpr std::array resultOrder{CommuResultType::Success, CommuResultType::GreatSuccess, CommuResultType::Failed};
  const std::vector conditionWeights{
      constant[reportChanceLotteryRateConditionNormal], constant[reportChanceLotteryRateConditionGood],
      constant[reportChanceLotteryRateConditionVeryGood], constant[reportChanceLotteryRateConditionCold],
      constant[reportChanceLotteryRateConditionInjury]};
  std::vector resultWeights{constant[reportChanceLotteryRateResultSuccess],
                            constant[reportChanceLotteryRateResultGreatSuccess],
                            constant[reportChanceLotteryRateResultFailed]};

  const int least = constant[lowestTurnReportChnace];
  own->reportChanceDuration = least + RandomManager::RollDice(constant[highestTurnReportChance] - least + 1);
  // The duration is drawn first because it limits the start: with 10 turns and a duration of 3,
  // the start falls on turns 1 to 8. If the duration exceeds the part, max leaves turn 1 as the
  // only choice.
  own->reportChanceStartTurn = 1 + RandomManager::RollDice(std::max(GetTurnCount() - own->reportChanceDuration + 1, 1));
  const ConditionType condition = conditionOrder[RandomManager::Lottery(conditionWeights).value_or(0)];
  // Compares with the previous chance, so it must come before the new condition is stored. The
  // same condition may return, but the result it was paired with then gets weight 0.
  if (condition == own->reportChanceCondition)
    for (size_t i = 0; i < resultOrder.size(); ++i)
      if (resultOrder[i] == own->reportChanceCommuResult) resultWeights[i] = 0;
  own->reportChanceCondition = condition;
  own->reportChanceCommuResult = resultOrder[RandomManager::Lottery(resultWeights).value_or(0)];
}

}  // namespace Ikusei::Report
