/*
 * Plays the fishing mode: a fish moves around a ring of parameters, away from the interaction that
 * is chosen, and gathers components where it goes until it is caught or escapes.
 * ExecSpecialCommandProcessOnStartActionSelect brings a fish, so Start calls it right after
 * StartRun. ExecCommu and ExecRest pass the fish's turns, and ExecFishing lands it. Sources that
 * give the lowest or highest roll make the moves predictable.
 */
#include "training/modes/fishing/fishing_data_manager.h"

#include "tests/training/modes/mode_runs.h"

namespace Ikusei::Fishing {
namespace {

using enum ParamType;

class FishingTest : public ModeRunTest<FishingDataManager> {
 protected:
  FishingTest()
      : ModeRunTest(60, [](FishingDataManager& data) -> std::optional<StageResult> {
          if (data.InSubTurn() || !data.ExistFish() || !data.CanFishing()) return {};
          // Waits for the sixth turn and at least a middle size, since a fish brings more the
          // longer it gathers.
          if (data.TurnNum() < 6 || data.GetFishSize() < FishingFishSizeType::Middle) return {};
          // Feed is spent only when the chance is below 90, and before fishing, so that it counts
          // for this try.
          if (data.FeedNum() > 0 && data.GetFishingSuccessProb() < 90) data.UseFeed();
          return Stages::ExecSpecial(data, true, [&] { return data.ExecFishing(); });
        }) {}

  void Start(FishingDataManager& data) {
    data.StartRun(setup);
    data.ExecSpecialCommandProcessOnStartActionSelect();
  }

  // Needs a fish and feed at hand; stamina is filled so that it can't stand in the way.
  static void Land(FishingDataManager& data) {
    data.SetStamina(100);
    data.UseFeed();
    data.ExecFishing();
  }

  const RunSetup setup = SetupAlone();
};

INSTANTIATE_TYPED_TEST_SUITE_P(Fishing, WholeRuns, FishingTest);

TEST_F(FishingTest, TheFishFleesAlongTheRing) {
  EXPECT_EQ(MoveOnRing(Pride, 1), None);
  // None is a place of its own on the ring, between Pride and Passion, so two steps from Pride
  // lead past it to Passion.
  EXPECT_EQ(MoveOnRing(None, -1), Pride);
  EXPECT_EQ(MoveOnRing(Passion, -2), Pride);
  EXPECT_EQ(MoveOnRing(Pride, 2), Passion);

  const RandomManager::Source lowest{[](int) { return 0; }};
  FishingDataManager data;
  Start(data);
  ASSERT_EQ(data.VisitParam(), Passion);
  const auto arrow = [&](ParamType chosen) {
    // GetArrow goes by the interaction selected in the data, so it has to be set before asking.
    data.SelectedCommu = chosen;
    return data.GetArrow();
  };
  EXPECT_EQ(arrow(Happy), ArrowType::Left);
  EXPECT_EQ(arrow(Cool), ArrowType::Both);
  EXPECT_EQ(arrow(Passion), ArrowType::None);

  // Happy drives the fish left from Passion to None. Pride lies on the other side of None and
  // drives it back to Passion.
  data.ExecCommu(Happy);
  EXPECT_EQ(data.VisitParam(), None);
  EXPECT_EQ(data.GetFishComponentList(), std::vector{Passion}) << "the fishing spot gives nothing";
  data.ExecCommu(Pride);
  EXPECT_EQ(data.VisitParam(), Passion);
  // Choosing the fish's own place startles it, and that lasts for one interaction.
  data.ExecCommu(Passion);
  EXPECT_TRUE(data.IsDarkening());
  data.ExecCommu(Happy);
  EXPECT_EQ(data.VisitParam(), Passion) << "a startled fish stays";
  EXPECT_FALSE(data.IsDarkening());
  EXPECT_EQ(data.TurnNum(), 5);
  EXPECT_EQ(data.GetFishComponentList().size(), 3u);
}

TEST_F(FishingTest, ALandedFishBringsWhatItGatheredAndTheFifthIsGold) {
  const RandomManager::Source lowest{[](int) { return 0; }};
  FishingDataManager data;
  Start(data);
  // Both are read before fishing, because landing the fish ends what GetFishingGetParam tells
  // about.
  const ParamValue gain = data.GetFishingGetParam(), before = data.GetCurrentParam();
  EXPECT_EQ(gain, (ParamValue{.passionVal = 12}));
  data.SetStamina(100);
  data.ExecFishing();
  // Comparing all parameters shows that nothing but the gathered Passion was added.
  EXPECT_EQ(data.GetCurrentParam(), before + gain);
  EXPECT_EQ(data.Stamina(), 85);
  EXPECT_EQ(data.FeedNum(), 1);
  EXPECT_FALSE(data.ExistFish());

  // One fish is landed already and the rounds 0 to 2 land three more, so the fish that comes in
  // round 3 is the fifth.
  for (int more = 0; more < 4; ++more) {
    EXPECT_TRUE(data.ExecSpecialCommandProcessOnStartActionSelect().empty()) << "a quiet turn follows";
    data.ExecSpecialCommandProcessOnStartActionSelect();
    EXPECT_EQ(data.FishType(), more == 3 ? FishingFishType::Gold : FishingFishType::Normal);
    if (more < 3) Land(data);
  }
}

TEST_F(FishingTest, AfterTenTurnsItEscapes) {
  const RandomManager::Source highest{[](int sides) { return sides - 1; }};
  FishingDataManager data;
  Start(data);
  for (int turn = 0; turn < 9; ++turn) data.ExecRest();
  // Nine rests and this interaction make ten turns. Choosing the fish's own place startles it just
  // before it escapes, so the check below can tell that the state isn't handed on.
  data.ExecCommu(data.VisitParam());
  ASSERT_EQ(data.TurnNum(), 11);
  EXPECT_EQ(data.ExecSpecialCommandProcessOnStartActionSelect().at(0).value1, int(FishingNoticeType::Lost));
  EXPECT_FALSE(data.IsDarkening()) << "the next one isn't startled";
  // The first start after the escape is a quiet turn, and the second brings one notice for the new
  // fish.
  EXPECT_TRUE(data.ExecSpecialCommandProcessOnStartActionSelect().empty());
  EXPECT_EQ(data.ExecSpecialCommandProcessOnStartActionSelect().size(), 1u);
}

}  // namespace
}  // namespace Ikusei::Fishing
