/*
 * Plays whole runs at spot 50 in which a potion is made whenever CanExec() allows it, and checks
 * how potions lift the stamina above its usual limit of 100. The lifted value has to outlive a
 * save as well.
 */
#include "training/modes/potion/potion_data_manager.h"

#include "server/player/params.h"
#include "tests/training/modes/mode_runs.h"

namespace Ikusei::Potion {
namespace {

class PotionTest : public ModeRunTest<PotionDataManager> {
 protected:
  PotionTest()
      : ModeRunTest(50, [](PotionDataManager& data) -> std::optional<StageResult> {
          if (!data.CanExec()) return {};
          return Stages::ExecSpecial(data, data.IsConsumeTurn(), [&] { return data.ExecMakePotion(); });
        }) {}

  void CheckReply(const Json& reply) override {
    EXPECT_GT(reply["special_command_result"]["magic_potion_get_items"].Items().size(), 0u);
  }
};

INSTANTIATE_TYPED_TEST_SUITE_P(Potion, WholeRuns, PotionTest);

TEST_F(PotionTest, ALiftedStaminaFallsAndNeverRises) {
  PotionDataManager data;
  RunSetup setup = SampleSetup(1);
  setup.resin_id = ResinId(50);
  data.StartRun(setup);
  const auto set = [&](int value) { return data.SetStamina(value), data.Stamina(); };
  EXPECT_EQ(set(130), 100);
  EXPECT_EQ(set(30), 30);
  // Three potions bring 30 to 75. The fourth fills the gauge, which starts again at 0, and brings
  // 75 to 120, above the usual limit.
  for (int i = 0; i < 3; ++i) data.ExecMakePotion();
  EXPECT_EQ(data.Stamina(), 75);
  data.ExecMakePotion();
  EXPECT_EQ(data.Stamina(), 120);
  EXPECT_EQ(data.PotionMakeGaugeNum(), 0);

  PotionDataManager resumed;
  resumed.ResumeRun(IkuseiSaveData::GetRootAsIkuseiSaveData(data.Encode({}, false)), setup);
  EXPECT_EQ(resumed.Stamina(), 120);

  // The limit follows a lifted stamina down but not up: 135 is cut to 120, then 110 and 90 are
  // taken as they are. Once below 100 the usual limit holds again, so 130 gives 100.
  EXPECT_EQ(set(135), 120);
  EXPECT_EQ(set(110), 110);
  EXPECT_EQ(set(90), 90);
  EXPECT_EQ(set(130), 100);
}

}  // namespace
}  // namespace Ikusei::Potion
