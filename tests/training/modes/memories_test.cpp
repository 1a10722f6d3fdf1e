/*
 * Plays whole memories runs with a player who talks when it is special, or when tired after a turn
 * that went at least as well as usual. The talk repeats the previous interaction's gain without
 * its risk, so the player weighs that gain against the part's average. The last test measures one
 * interaction and expects the talk to double it and to empty the gauge.
 */
#include "training/modes/memories/memories_data_manager.h"

#include "server/player/params.h"
#include "tests/training/modes/mode_runs.h"

namespace Ikusei::Memories {
namespace {

class MemoriesTest : public ModeRunTest<MemoriesDataManager> {
 protected:
  MemoriesTest()
      : ModeRunTest(55, [](MemoriesDataManager& data) -> std::optional<StageResult> {
          if (data.InSubTurn() || !data.CanExec()) return {};
          const bool isTired = data.Stamina() < 70;  // a talk can't go wrong
          if (!data.IsSpecial() && (!isTired || LastGain(data) < UsualGain(data))) return {};
          return data.ExecMemories();
        }) {}

  // Only what has gone well is worth a turn.
  static int LastGain(MemoriesDataManager& data) {
    Notices notices;
    // The last turn's notices are taken from the encoded state, where they are field 134.
    SaveArchive::Read(data.Encode({}, false), [&](SaveArchive& a) { a(134, notices); });
    int gain = 0;
    for (const NoticeInfo& notice : notices)
      if (notice.type == NoticeType::ParamAtCommu) {
        const auto [from, to] = IkuseiUtil::ConvertCommuParamChange(notice);
        gain += (to - from).GetTotalVal();
      }
    return gain;
  }

  static int UsualGain(MemoriesDataManager& data) {  // by a turn of this part
    int gain = 0;
    for (const auto& [param, sources] : data.State().paramHistoryDic)
      for (const int more : sources.Get(ParamUpType::Commu)) gain += more;
    // The current turn isn't finished and doesn't count: 90 gained by turn 4 makes 30. The lower
    // bound of 1 avoids a division by zero in turn 1.
    return gain / std::max(data.CurrentTurnNo() - 1, 1);
  }
};

INSTANTIATE_TYPED_TEST_SUITE_P(Memories, WholeRuns, MemoriesTest);

TEST_F(MemoriesTest, ATalkRepeatsTheInteractionOfTheTurnBefore) {
  const RandomManager::Source highest{[](int sides) { return sides - 1; }};
  RunSetup setup = SampleSetup(1);
  setup.resin_id = ResinId(55);
  setup.part_id = {IkuPartId(5501)};
  // Partners and items could change the gain from one turn to the next.
  setup.partners.clear();
  setup.use_items.clear();
  MemoriesDataManager data;
  data.StartRun(setup);
  data.RebuildTurnData();
  // Three interactions fill the gauge far enough for a talk.
  for (int turn = 1; turn <= 3; ++turn) {
    data.SetStamina(100);
    Stages::ExecCommu(data, ParamType::Cool);
    data.PlusTurn();
  }
  ASSERT_TRUE(data.CanExec());
  // Both are read before the interaction that is to be repeated, as its own gain and cost are the
  // measure.
  const int cool = data.GetCurrentParam(ParamType::Cool), cost = data.GetConsumeStamina(false);
  data.SetStamina(100);
  Stages::ExecCommu(data, ParamType::Cool);
  const int gain = data.GetCurrentParam(ParamType::Cool) - cool;
  data.PlusTurn();
  data.SetStamina(100);
  data.ExecMemories();
  // Once from the interaction and once from the talk, which also costs the same stamina.
  EXPECT_EQ(data.GetCurrentParam(ParamType::Cool), cool + 2 * gain);
  EXPECT_EQ(data.Stamina(), 100 - cost);
  EXPECT_EQ(data.MemoryGauge(), 0);
  data.PlusTurn();
  EXPECT_FALSE(data.CanExec());
}

}  // namespace
}  // namespace Ikusei::Memories
