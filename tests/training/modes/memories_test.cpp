#include "training/modes/memories/memories_data_manager.h"

#include "server/player/params.h"
#include "tests/training/modes/mode_runs.h"

namespace Ikusei::Memories {
namespace {

class MemoriesTest : public ModeRunTest<MemoriesDataManager> {
 protected:
  MemoriesTest()
      : ModeRunTest(55, [](MemoriesDataManager& data) -> std::optional<StageResult> {
          if (data.InSubTurn() || !data.CanExec() || (!data.IsSpecial() && LastGain(data) < 34)) return {};
          return data.ExecMemories();
        }) {}

  // Only what has gone well is worth a turn.
  static int LastGain(MemoriesDataManager& data) {
    int gain = 0;
    for (const auto& [param, sources] : data.State().paramHistoryDic)
      if (const auto& gains = sources.Get(ParamUpType::Commu); !gains.empty()) gain = std::max(gain, gains.back());
    return gain;
  }
};

TEST_F(MemoriesTest, WholeRunsHold) {
  CheckReports();
  CheckKilledRuns();
  CheckBalance();
}

TEST_F(MemoriesTest, ATalkRepeatsTheInteractionOfTheTurnBefore) {
  const RandomManager::Source highest{[](int sides) { return sides - 1; }};
  RunSetup setup = SampleSetup(1);
  setup.resin_id = ResinId(55);
  setup.part_id = {IkuPartId(5501)};
  setup.partners.clear();
  setup.use_items.clear();
  MemoriesDataManager data;
  data.StartRun(setup);
  data.RebuildTurnData();
  for (int turn = 1; turn <= 3; ++turn) {
    data.SetStamina(100);
    Stages::ExecCommu(data, ParamType::Cool);
    data.PlusTurn();
  }
  ASSERT_TRUE(data.CanExec());
  const int cool = data.GetCurrentParam(ParamType::Cool), cost = data.GetConsumeStamina(false);
  data.SetStamina(100);
  Stages::ExecCommu(data, ParamType::Cool);
  const int gain = data.GetCurrentParam(ParamType::Cool) - cool;
  data.PlusTurn();
  data.SetStamina(100);
  data.ExecMemories();
  EXPECT_EQ(data.GetCurrentParam(ParamType::Cool), cool + 2 * gain);
  EXPECT_EQ(data.Stamina(), 100 - cost);
  EXPECT_EQ(data.MemoryGauge(), 0);
  data.PlusTurn();
  EXPECT_FALSE(data.CanExec());
}

}  // namespace
}  // namespace Ikusei::Memories
