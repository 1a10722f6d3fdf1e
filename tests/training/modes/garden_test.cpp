/*
 * Plays the garden mode, where interactions plant buds, buds of a kind grow into herbs, and a
 * harvest turns them into parameters. Pruning gives herbs up for a growth rate that makes later
 * interactions plant more. The fixture prunes early and harvests late for the whole-run suite. The
 * single tests fix the rolls, so that kinds and places of the buds are known, and follow a harvest
 * through a save to the end of the part.
 */
#include "training/modes/garden/garden_data_manager.h"

#include "tests/training/modes/mode_runs.h"

namespace Ikusei::Garden {
namespace {

// Harvests when the garden is full of grown herbs, and at a part's end.
class GardenTest : public ModeRunTest<GardenDataManager> {
 protected:
  GardenTest()
      : ModeRunTest(46, [](GardenDataManager& data) -> std::optional<StageResult> {
          const bool isLastTurn = data.GetTurnRemainingNum() == 1, isEarly = data.GetCurrentTurnSerialNumber() < 20;
          // Pruning pays off only while turns remain to use the rate, hence the bound of 20, and
          // no longer once the rate gives the greatest number of buds.
          if (isEarly && data.CanPruning() && data.GetHerbNumInGarden() >= 5 &&
              data.GetGrowNum(data.GrowthRate()) < data.GrowNumMax())
            return Stages::ExecSpecial(data, data.IsConsumeTurnAtPruning(),
                                       [&] { return data.ExecPruning(AllButOne(data)); });
          // 16 herbs fill the garden. In a part's last turn fewer are harvested too.
          if (!data.CanHarvest() || (data.GetHerbNumInGarden() < 16 && !isLastTurn)) return {};
          return Stages::ExecSpecial(data, data.IsConsumeTurnAtHarest(), [&] { return data.ExecHarvest(); });
        }) {}

  // Needs at least one herb, since pop_back on an empty list is undefined; the caller has five or
  // more. Leaving one keeps a start for the next growth.
  static std::vector<int> AllButOne(GardenDataManager& data) {
    std::vector<int> slots;
    // The garden also lists its empty places, which have None as their kind.
    for (const auto& [slot, herb] : data.GetGardenInfoDic())
      if (herb.first != ParamType::None) slots.push_back(slot);
    slots.pop_back();
    return slots;
  }

  static int Count(GardenDataManager& data, HerbGrowthType growth) {
    int count = 0;
    for (const auto& [slot, herb] : data.GetGardenInfoDic()) count += herb.second == growth;
    return count;
  }

  const RunSetup setup = SetupAlone();
};

INSTANTIATE_TYPED_TEST_SUITE_P(Garden, WholeRuns, GardenTest);

TEST_F(GardenTest, BudsOfAKindGrowIntoHerbs) {
  const RandomManager::Source lowest{[](int) { return 0; }};  // all are for Passion
  GardenDataManager data;
  data.StartRun(setup);
  data.SuccessedCommu(ParamType::Cool);
  EXPECT_EQ(data.GetGardenInfoDic().Get(6), Herb(ParamType::Passion, HerbGrowthType::Small));
  data.SuccessedCommu(ParamType::Cool);
  data.SuccessedCommu(ParamType::Cool);
  EXPECT_EQ(Count(data, HerbGrowthType::Small), 3);
  data.SuccessedCommu(ParamType::Cool);
  // The fourth bud of a kind makes all four grow at once, itself included.
  EXPECT_EQ(Count(data, HerbGrowthType::Big), 4);
}

TEST_F(GardenTest, PruningRaisesTheRateAndTheHarvestIsPaidAtThePartsEnd) {
  const RandomManager::Source lowest{[](int) { return 0; }};
  GardenDataManager data;
  data.StartRun(setup);
  for (int i = 0; i < 4; ++i) data.SuccessedCommu(ParamType::Cool);
  data.SetStamina(100);
  // These are three of the four places that the buds took with the lowest roll; 17 is the last one
  // and goes next.
  const Notices pruned = data.ExecPruning({6, 13, 4});
  EXPECT_EQ(pruned[0], NoticeInfo(NoticeType::SpecialCommand, GardenNoticeType::PruningFinish, 3, 0, 0, 90));
  data.ExecPruning({17});
  // Each pruned herb adds 30: three give 90 and the fourth makes 120.
  EXPECT_EQ(data.GrowthRate(), 120);
  EXPECT_EQ(data.GetGrowNum(120), 2);
  // Shown is the way to the next hundred, so 120 is 20. At 300 it is 100 and doesn't fall back to
  // 0.
  EXPECT_EQ(data.GetShowGrowRatePercent(120), 20);
  EXPECT_EQ(data.GetShowGrowRatePercent(300), 100);

  data.SuccessedCommu(ParamType::Cool);  // two buds
  data.ExecHarvest();
  // The first harvest emptied the garden, so these two interactions with two buds each make
  // exactly four.
  data.SuccessedCommu(ParamType::Cool);
  data.SuccessedCommu(ParamType::Cool);  // four, which grow at once
  data.ExecHarvest();
  EXPECT_EQ(data.GetHerbNumInGarden(), 0);

  GardenDataManager resumed;
  resumed.ResumeRun(IkuseiSaveData::GetRootAsIkuseiSaveData(data.Encode({}, false)), setup);
  const int before = resumed.GetCurrentParam(ParamType::Passion);
  Stages::OnEndPart(resumed);
  // A small bud is worth 3 and a grown herb 6. The two harvests were only noted and saved until
  // now: 6 + 24 = 30.
  EXPECT_EQ(resumed.GetCurrentParam(ParamType::Passion), before + 2 * 3 + 4 * 6);
  // The noted sum is cleared once it is paid, or the next part's end would pay it again.
  EXPECT_EQ(resumed.GetAddParam(), ParamValue());
}

}  // namespace
}  // namespace Ikusei::Garden
