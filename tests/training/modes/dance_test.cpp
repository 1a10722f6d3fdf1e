/*
 * Plays the dance mode, where a full passion gauge allows a dance that goes on over the following
 * turns. DanceIfPossible decides for the whole-run suite between holding back, dancing and
 * waiting. The single test starts a dance in a turn with a sub-turn and walks through the stages
 * by hand, checking which stage each one names next.
 */
#include "training/modes/dance/dance_data_manager.h"

#include "server/player/params.h"
#include "tests/training/modes/mode_runs.h"

namespace Ikusei::Dance {
namespace {

// Holds back while stamina is short, and dances with enough of it.
std::optional<StageResult> DanceIfPossible(DanceDataManager& data) {
  if (data.PassionPoint() < DanceDataManager::MaxPassionPoint) return {};
  // The result is dropped, so the call matters for what it does to the data; here and in the test
  // below it comes before the dance.
  data.GetSelectedDance();
  // Holding back goes first, and whether it costs the turn is asked of the data. Otherwise a dance
  // waits for 60 stamina.
  if (data.CanKeepBack())
    return Stages::ExecSpecial(data, data.IsConsumeTurnKeepBack(), [&] { return data.ExecKeepBack(); });
  if (data.Stamina() < 60) return {};
  return Stages::ExecSpecial(data, true, [&] { return data.ExecDanceStart(); });
}

class DanceTest : public ModeRunTest<DanceDataManager> {
 protected:
  DanceTest() : ModeRunTest(42, DanceIfPossible) {}
};

INSTANTIATE_TYPED_TEST_SUITE_P(Dance, WholeRuns, DanceTest);

// Turn 6 of the third part has a sub-turn.
TEST_F(DanceTest, ADanceLeavesNoSubTurnToChooseIn) {
  const RandomManager::Source highest{[](int sides) { return sides - 1; }};
  RunSetup setup = SampleSetup(1);
  setup.resin_id = ResinId(42);
  setup.part_id = {IkuPartId(4203)};
  DanceDataManager data;
  data.StartRun(setup);
  data.SetTurnNo(6);
  // The turn's data has to be rebuilt after the number is set, or it would still belong to the
  // former turn.
  data.RebuildTurnData();
  ASSERT_TRUE(data.IsThereSubTurn());
  data.GetSelectedDance();
  data.ExecDanceStart();
  EXPECT_EQ(Stages::OnEndActionSelect(data)->next, ComebackTimingType::OnStartBeforeFrameEpisode);
  // The way leads straight to the turn's end, although this turn had a sub-turn.
  EXPECT_EQ(Stages::OnEndAfterFrameEpisode(data).next, ComebackTimingType::OnEndTurn);
  const int stamina = data.Stamina();
  for (int turn = 2; turn <= 3; ++turn) {
    Stages::OnStartTurn(data);
    // Both following turns skip from the start of the selection to its end, as the dance leaves
    // nothing to choose.
    EXPECT_EQ(Stages::OnStartActionSelect(data).next, ComebackTimingType::OnEndActionSelect);
  }
  EXPECT_FALSE(data.IsDancing());
  EXPECT_LT(data.Stamina(), stamina - 50);
}

}  // namespace
}  // namespace Ikusei::Dance
