/*
 * Plays whole hunt runs through the shared checks, with a player who hunts while the command is
 * enabled and stamina is at least 70. Two further tests drive the data manager directly: one walks
 * through the parts that follow ten finds, the other hunts with refilled stamina and holds the
 * finds against the bound from MostTrinkets.
 */
#include "training/modes/hunt/hunt_data_manager.h"

#include "server/player/params.h"
#include "tests/training/modes/mode_runs.h"

namespace Ikusei::Hunt {
namespace {

class HuntTest : public ModeRunTest<HuntDataManager> {
 protected:
  HuntTest()
      : ModeRunTest(48, [](HuntDataManager& data) -> std::optional<StageResult> {
          if (!data.IsEnabledHunt() || data.Stamina() < 70) return {};
          return Stages::ExecSpecial(data, data.IsConsumeTurn(), [&] { return data.ExecHunt(); });
        }) {}

  void CheckReply(const Json& reply) override {
    EXPECT_GT(reply["special_command_result"].Int("flea_market_en_bonus"), 0);
  }
};

INSTANTIATE_TYPED_TEST_SUITE_P(Hunt, WholeRuns, HuntTest);

TEST_F(HuntTest, APartWithTenFindsClosesTheMarketForTheNext) {
  RunSetup setup = SampleSetup(1);
  setup.resin_id = ResinId(48);
  setup.part_id = {IkuPartId(4801)};
  HuntDataManager data;
  data.StartRun(setup);
  while (data.GetHuntItemNumCurrentPart() < 10) data.ExecHunt();
  const auto enter = [&](int part) {
    data.StartNextPart(IkuPartId(4800 + part));
    return std::pair(data.IsClosedHunt(), data.IsRestartHunt());
  };
  // Ten finds in part 1 close the hunt for part 2. Part 3 reports the restart, and part 4 has
  // neither flag again.
  EXPECT_EQ(enter(2), std::pair(true, false));
  EXPECT_EQ(enter(3), std::pair(false, true));
  EXPECT_EQ(enter(4), std::pair(false, false));
}

// Silver trinkets make hunts cheaper, so there are far more of them than at the first price.
TEST_F(HuntTest, AllThatTirelessHuntersFindIsPaid) {
  constexpr int turns = 12;
  for (int seed = 0; seed < 10; ++seed) {
    // Must outlive the hunts below, so that their draws follow the seed.
    const RandomManager::Source dice(seed);
    RunSetup setup = SampleSetup(seed);
    setup.resin_id = ResinId(48);
    setup.part_id = {IkuPartId(4801)};
    HuntDataManager data;
    data.StartRun(setup);
    // The inner loop has no count of its own: it ends when hunting has disabled the command.
    for (int turn = 0; turn < turns; ++turn)
      for (data.AddStamina(data.MaxStamina); data.IsEnabledHunt();) data.ExecHunt();
    EXPECT_LE(data.GetHuntItemNumCurrentPart(), MostTrinkets(ModeConstants(SpecialCommandId::Hunt), 1, turns));
  }
}

}  // namespace
}  // namespace Ikusei::Hunt
