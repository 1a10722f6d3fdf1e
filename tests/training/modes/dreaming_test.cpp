/*
 * Plays the dreaming mode, where interactions gather points and a full gauge can be spent on a
 * dream. The whole-run suite dreams as soon as the gauge is full. The single test compares a
 * parameter, the gauge and the stamina cost before and after one dream.
 */
#include "training/modes/dreaming/dreaming_data_manager.h"

#include "server/player/params.h"
#include "tests/training/modes/mode_runs.h"

namespace Ikusei::Dreaming {
namespace {

class DreamingTest : public ModeRunTest<DreamingDataManager> {
 protected:
  DreamingTest()
      : ModeRunTest(44, [](DreamingDataManager& data) -> std::optional<StageResult> {
          if (data.DreamingPoint() < DreamingDataManager::maxPoint) return {};
          return Stages::ExecSpecial(data, data.IsConsumeTurn(), [&] { return data.ExecDreaming(); });
        }) {}
};

INSTANTIATE_TYPED_TEST_SUITE_P(Dreaming, WholeRuns, DreamingTest);

TEST_F(DreamingTest, ADreamRaisesTheLastParameterAndMakesInteractionsDearer) {
  const RandomManager::Source highest{[](int sides) { return sides - 1; }};
  DreamingDataManager data;
  RunSetup setup = SampleSetup(1);
  setup.resin_id = ResinId(44);
  // Without items, none can have a part in the costs and gains compared below.
  setup.use_items.clear();
  data.StartRun(setup);
  const int cost = data.GetConsumeStaminaAtCommuBaseValue(ParamType::Cool);
  for (int i = 0; i < 6; ++i) data.SuccessedCommu(ParamType::Cool);
  EXPECT_EQ(data.DreamingPoint(), 100);
  // This makes Cool the parameter trained last, which the dream then raises. Its value is read
  // afterwards, so the 20 come from the dream alone.
  data.ExecCommu(ParamType::Cool);
  const int cool = data.GetCurrentParam(ParamType::Cool);
  data.ExecDreaming();
  EXPECT_EQ(data.GetCurrentParam(ParamType::Cool), cool + 20);
  EXPECT_EQ(data.DreamingPoint(), 0);
  // Costs are negative changes of stamina, so one less means one point dearer.
  EXPECT_EQ(data.GetConsumeStaminaAtCommuBaseValue(ParamType::Cool), cost - 1);
}

}  // namespace
}  // namespace Ikusei::Dreaming
