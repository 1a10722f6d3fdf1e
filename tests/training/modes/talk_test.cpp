/*
 * Plays whole runs at spot 41 that talk with the first partner whose love is still below its
 * maximum, and checks the table that turns love into levels and a gauge. The table is tested
 * alone, with thresholds of its own.
 */
#include "training/modes/talk/talk_data_manager.h"

#include "server/player/params.h"
#include "tests/training/modes/mode_runs.h"

namespace Ikusei::Talk {
namespace {

// Talks with whoever still has something to say.
std::optional<StageResult> TalkIfPossible(TalkDataManager& data) {
  if (!data.CanTalk()) return {};
  for (const PartnerType partner : data.GetPartnerTypeList())
    if (data.GetPartnerCharacterLoveValue(partner) < IkuseiDataManager::partnerCharacterMaxLoveValue)
      return Stages::ExecSpecial(data, data.IsConsumeTurn(), [&] { return data.ExecTalk(partner); });
  return {};
}

class TalkModeTest : public ModeRunTest<TalkDataManager> {
 protected:
  TalkModeTest() : ModeRunTest(41, TalkIfPossible) {}
};

INSTANTIATE_TYPED_TEST_SUITE_P(Talk, WholeRuns, TalkModeTest);

TEST(LoveLevelsTest, LoveRaisesLevelsAtItsThresholds) {
  const LoveLevels levels{{10, 20, 60, 68, 100, 120, 140, 160, 200}};
  // The percentage runs from one threshold to the next and halves go to the even number: 25 lies 5
  // of 40 above 20, so 12.5 gives 12, while 67 lies 7 of 8 above 60, so 87.5 gives 88. Below the
  // first threshold it stays 0, and from the last one on it is 100.
  const std::tuple<int, int, int> cases[] = {{0, 0, 0},   {9, 0, 0},   {10, 1, 0},   {15, 1, 50},   {25, 2, 12},
                                             {61, 3, 12}, {67, 3, 88}, {199, 8, 98}, {200, 9, 100}, {500, 9, 100}};
  for (const auto& [love, level, percent] : cases) {
    EXPECT_EQ(levels.GetCommuLevelUpNum(love), level) << love;
    EXPECT_EQ(levels.GetCommuGaugePercent(love), percent) << love;
  }
}

}  // namespace
}  // namespace Ikusei::Talk
