/*
 * Plays whole runs at spot 49 that keep a flower in use whenever one is to be had, and checks the
 * two sides of the mode: what a flower does to the chance of failure, and how the records of past
 * results add up to a bonus. The records are tested on their own, without a run.
 */
#include "training/modes/report/report_data_manager.h"

#include "server/player/params.h"
#include "tests/training/modes/mode_runs.h"

namespace Ikusei::Report {
namespace {

class ReportTest : public ModeRunTest<ReportDataManager> {
 protected:
  ReportTest()
      : ModeRunTest(49, [](ReportDataManager& data) -> std::optional<StageResult> {
          // One flower at a time: while one is in use no other is tried. GreatSuccess comes first
          // in the list, so Success is used only when GreatSuccess is not enabled.
          if (data.InUseFlower() != ReportFlowerType::None) return {};
          for (const auto flower : {ReportFlowerType::GreatSuccess, ReportFlowerType::Success})
            if (data.IsEnableFlower(flower))
              return Stages::ExecSpecial(data, false, [&] { return data.UseFlower(flower); });
          return {};
        }) {}

  void CheckReply(const Json& reply) override {
    EXPECT_GT(reply["special_command_result"]["report_en_bonus"].Items().at(1).Int(), 0);
  }
};

INSTANTIATE_TYPED_TEST_SUITE_P(Report, WholeRuns, ReportTest);

// Auto play would rest for ever, since only an interaction uses the flower up.
TEST_F(ReportTest, AFlowerDecidesTheChanceThatIsShown) {
  ReportDataManager run;
  run.StartRun(SetupAlone());
  run.SetStamina(0);
  EXPECT_TRUE(run.RestsInAuto(ParamType::Cool));
  // Stamina stays at 0, so the chance comes from the flower alone: 0 with GreatSuccess and 100
  // with Failed. Even the certain failure keeps auto play from resting.
  for (const auto& [flower, chance] : {std::pair(ReportFlowerType::GreatSuccess, 0), {ReportFlowerType::Failed, 100}}) {
    run.UseFlower(flower);
    EXPECT_EQ(run.GetDisplayCommuMissProb(ParamType::Cool), chance);
    EXPECT_FALSE(run.RestsInAuto(ParamType::Cool));
  }
}

TEST_F(ReportTest, OnlyPlainRecordsOfFailuresAndSuccessesAreLimited) {
  const ModeConstants constant(SpecialCommandId::Report);
  ReportRecords records;
  const auto sum = [&](CommuResultType result) { return records.GetEffectSum(constant, result); };
  // From 100 plain records each, failures stop at 40 and successes at 60, while great successes
  // count 3 each without a limit.
  for (const auto result : {CommuResultType::Failed, CommuResultType::Success, CommuResultType::GreatSuccess})
    records.plain[GetCommuReportIdx(ConditionType::Normal, result)] = 100;
  EXPECT_EQ(sum(CommuResultType::Failed), 40);
  EXPECT_EQ(sum(CommuResultType::Success), 60);
  EXPECT_EQ(sum(CommuResultType::GreatSuccess), 300);
  // Records made at a chance come on top of the limit: two successes in the condition Cold add 2 *
  // 2 * 4 = 16 to the 60 that the plain ones have already reached.
  records.atChance[GetCommuReportIdx(ConditionType::Cold, CommuResultType::Success)] = 2;
  EXPECT_EQ(sum(CommuResultType::Success), 60 + 2 * 2 * 4);
  EXPECT_EQ(records.GetEffectNum(constant, GetCommuReportIdx(ConditionType::Cold, CommuResultType::Success)), 16);
}

}  // namespace
}  // namespace Ikusei::Report
