// ReportDataManager: the rules of the report mode. Every interaction is recorded by the character's condition and the
// result; the records raise what the run earns. Once a part, a chance names a condition and a result for some turns:
// what matches it counts twice. Flowers, which interactions bring, fix the next result or change the condition.
#pragma once

#include "training/modes/report/report_records.h"
#include "training/rules/ikusei_data_manager.h"
#include "training/rules/mode_constants.h"

namespace Ikusei::Report {

// What this mode's notices announce: value1 of NoticeType::SpecialCommand.
enum class ReportNoticeType : int32_t { GetFlower = 1, Report };
enum class ReportFlowerType : int32_t { None, GreatSuccess, Success, Failed, Condition };
constexpr std::array flowers{ReportFlowerType::GreatSuccess, ReportFlowerType::Success, ReportFlowerType::Failed,
                             ReportFlowerType::Condition};
std::string GetFlowerName(ReportFlowerType flower);

class ReportDataManager : public IkuseiDataManager {
 public:
  const ReportRecords& Records() { return own->records; }
  // By how many per cent the records raise what the run earns: those in the cell `idx` (see GetCommuReportIdx), or all
  // with this result.
  int GetEffectNum(size_t idx) { return Records().GetEffectNum(constant, idx); }
  int GetEffectSum(CommuResultType result) { return Records().GetEffectSum(constant, result); }

  ReportFlowerType InUseFlower() { return own->inUseFlower; }
  // Whether a flower determines the next interaction's result.
  bool HasFixedResult() { return InUseFlower() != ReportFlowerType::None; }
  int GetFlowerNum(ReportFlowerType flower) { return own->flowerNumDic.Get(flower); }
  int ConsumeStamina() const { return constant[consumeStamina]; }
  bool IsEnableFlower(ReportFlowerType flower) { return Stamina() >= ConsumeStamina() && GetFlowerNum(flower) > 0; }
  Notices UseFlower(ReportFlowerType flower);

  bool InReportChance();
  bool DoesReportChanceStart() { return CurrentTurnNo() == own->reportChanceStartTurn; }
  ConditionType ReportChanceCondition() { return own->reportChanceCondition; }
  CommuResultType ReportChanceCommuResult() { return own->reportChanceCommuResult; }

  int GetChangeConditionProbTurnStart() override;
  bool IsForceRestExecCommu() override;
  Notices ExecCommu(ParamType type) override;
  int GetCommuGreatSuccessProb(ParamType type) override;
  int GetCommuMissProb(ParamType type) override;
  int GetDisplayCommuMissProb(ParamType type) override;
  bool RestsInAuto(ParamType commu) override;
  void ChangeGreatSuccessBySkill(ParamType type, CommuResultType& result) override;
  StageResult AtStage(ComebackTimingType stage, const std::function<StageResult()>& common) override;
  Manager::IkuseiData::SpecialCommandInfo GetSpecialCommandInfo() override;

 protected:
  void SetUpMode() override;
  void Fields(SaveArchive& a) override;

 private:
  void LotteryReportChance();
  ReportFlowerType LotteryFlower();

  const ModeConstants constant{SpecialCommandId::Report};

  struct ReportDataStorage {
    OrderedMap<ReportFlowerType, int> flowerNumDic;
    ReportRecords records;
    ReportFlowerType inUseFlower{};
    // The chance in this part; it lasts one turn longer than the duration.
    int reportChanceStartTurn = 0, reportChanceDuration = 0;
    ConditionType reportChanceCondition{};
    CommuResultType reportChanceCommuResult{};
  };
  ModeState<ReportDataStorage> own{*this};
};

}  // namespace Ikusei::Report
