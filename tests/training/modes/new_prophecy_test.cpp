/*
 * Plays whole runs at spot 63 with a policy that wishes as soon as CanWish() allows it, and takes
 * one run by hand through three wishes. The policy passes the wish's notices to Stages::EndAction,
 * so a wish closes the action. The run by hand also goes through a save, to show that the level of
 * the wish outlives it.
 */
#include "training/modes/new_prophecy/new_prophecy_data_manager.h"

#include "data/mission/mission_character_table.h"
#include "tests/training/modes/mode_runs.h"

namespace Ikusei::NewProphecy {
namespace {

class NewProphecyTest : public ModeRunTest<NewProphecyDataManager> {
 protected:
  NewProphecyTest()
      : ModeRunTest(63, [](NewProphecyDataManager& data) -> std::optional<StageResult> {
          if (!data.CanWish()) return {};
          return Stages::EndAction(data, data.ExecNewProphecy());
        }) {}

  // The rarity of the form that the run heads for.
  int Worth(NewProphecyDataManager& data) override {
    const MissionCharaId id = data.GetCurrentKakuseiId();
    return int(Manager::Store().mission_character_table->GetInfo(id).rarity);
  }
};

INSTANTIATE_TYPED_TEST_SUITE_P(NewProphecy, WholeRuns, NewProphecyTest);

TEST_F(NewProphecyTest, EachWishRaisesTheFloor) {
  NewProphecyDataManager data;
  RunSetup setup = SampleSetup(1);
  setup.resin_id = ResinId(63);
  data.StartRun(setup);
  EXPECT_EQ(data.ExecSpecialCommandProcessOnStartActionSelect().size(), 2u);
  EXPECT_FALSE(data.CanWish());
  // A wish needs the border and stamina together. With Cool and Pride at 999 the border is
  // reached, yet a stamina of 14 still blocks the wish and 100 allows it.
  for (int level = 1; level <= 3; ++level) {
    data.DebugForceCurrentParam(ParamType::Cool, 999);
    data.DebugForceCurrentParam(ParamType::Pride, 999);
    data.SetStamina(14);
    EXPECT_TRUE(data.HasReachedBorder());
    EXPECT_FALSE(data.CanWish());
    data.SetStamina(100);
    EXPECT_TRUE(data.CanWish());
    EXPECT_EQ(data.ExecNewProphecy().size(), level < 3 ? 4u : 3u);
    EXPECT_EQ(data.GetExcludeRarity(), level);
  }
  EXPECT_TRUE(data.IsActiveBorderFinish());
  EXPECT_FALSE(data.HasReachedBorder());
  const auto hints = data.GetKakuseiHintInfo();
  ASSERT_FALSE(hints.empty());
  // After the third wish the floor is so high that only forms of the top rarity are left as hints.
  for (const auto& hint : hints)
    EXPECT_EQ(store.mission_character_table->GetInfo(hint.id).rarity, Manager::Rarity::ssr);
  EXPECT_EQ(hints.front().id, data.GetCurrentKakuseiId());

  NewProphecyDataManager resumed;
  resumed.ResumeRun(IkuseiSaveData::GetRootAsIkuseiSaveData(data.Encode({}, true)), setup);
  EXPECT_EQ(resumed.StrongWishLevel(), 3);
}

}  // namespace
}  // namespace Ikusei::NewProphecy
