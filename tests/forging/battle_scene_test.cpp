/*
 * Plays a forging battle in its scene and steps time by hand. The tests press the replay's buttons
 * and check the gauge against the damage stored in currentBattle, the life of a barrier, the state
 * a skip leaves behind, and the pause put on popups. Nothing is painted, so they look at objects
 * and counters, not pictures.
 */
#include "engine/draw/renderer.h"
#include "popup/popup_manager.h"
#include "tests/forging/running_battle.h"
#include "tests/util/player_test.h"

namespace {

using namespace Forging;

class BattleSceneTest : public PlayerTest, protected RunningBattle {
 protected:
  BattleSceneTest() { world.renderer->paintsNothing = true; }

  const BySide<int>& Totals() { return world.Find<ForgingBattleGauge>()->Totals(); }
  BySide<int> TotalsIn(size_t position) {
    BySide<int> totals;
    for (const Side side : bothSides) totals[side] = currentBattle->details[side].PositionDetails[position].TotalDamage;
    return totals;
  }
};

TEST_F(BattleSceneTest, TheGaugeEndsWithThePositionsDamage) {
  ForgingBattle& replay = Begin();
  replay.OnPressSpeed();
  EXPECT_EQ(Time::Scale(), 2);
  const BySide<int> all = TotalsIn(0);
  StepUntil([&] { return Totals().sides == all.sides; });
  // StepUntil stops at the first match; this further second would show a hit that comes too late.
  Pass(1);
  EXPECT_EQ(Totals().sides, all.sides) << "nothing comes after it";
}

TEST_F(BattleSceneTest, ABrokenBarrierStandsUntilItsHitLands) {
  Begin();
  ForgingBattleGauge& gauge = *world.Find<ForgingBattleGauge>();
  const auto stands = [&] { return gauge.object.Find("OwnGlitter/Sparks")->IsActive(); };
  gauge.RaiseBarrier(Side::Self);
  // This reports the barrier at 0, but the hit hasn't landed: the sparks must outlive this action
  // and the next, until SetBarrierRate lowers the barrier shown.
  gauge.ActionEnd({.BarrierRate = {{0, std::nullopt}}});
  gauge.ActionEnd({});
  EXPECT_TRUE(stands());
  gauge.SetBarrierRate(Side::Self, gauge.BarrierOf(Side::Self), 0);
  Pass(0.5);
  EXPECT_FALSE(stands());
  gauge.RaiseBarrier(Side::Self);
  // Here no rate was reported, so the end of the action takes the barrier down at once.
  gauge.ActionEnd({});
  EXPECT_FALSE(stands()) << "it has ended by itself";
}

// Whatever is skipped, the next position begins with an empty gauge, and the result comes at normal speed.
TEST_F(BattleSceneTest, ASkipAtAnyMomentLeavesNothingBehind) {
  ForgingBattle& replay = Begin();
  replay.OnPressSpeed();
  for (const double moment : {0.4, 7.3, 12.9}) {
    Pass(moment);
    replay.OnPressPositionSkip();
    Pass(0.7);
    // There may be no gauge once the last position is over, hence the check.
    if (const ForgingBattleGauge* gauge = world.Find<ForgingBattleGauge>())
      EXPECT_EQ(gauge->Totals().sides, BySide<int>().sides);
  }
  Await<ForgingBattleResult>();
  EXPECT_EQ(Time::Scale(), 1);
  EXPECT_TRUE(currentBattle) << "the result shows it";
}

TEST_F(BattleSceneTest, PopupsWaitForTheResultAndNoLonger) {
  Begin();
  Pass(1);
  EXPECT_GT(Manager::PopupPause::count, 0);
  Open();  // the player is led away from the middle of it
  EXPECT_EQ(Manager::PopupPause::count, 0);
}

TEST_F(BattleSceneTest, TheWholeBattleCanBeSkippedAlsoBetweenPositions) {
  ForgingBattle& replay = Begin();
  Pass(3);
  replay.OnPressPositionSkip();
  Pass(0.35);  // it is white now
  replay.OnPressSkip();
  Pass(1.5);
  EXPECT_TRUE(world.Find<ForgingBattleResult>());
}

}  // namespace
