/*
 * Checks the arithmetic behind the replay and its results: the order of two actions, the share of
 * the damage bar, the league gauge and the bonus shown with it. Only the last test builds objects,
 * to measure whether two texts fit side by side.
 */
#include <gtest/gtest.h>

#include "battle/results/result_gauges.h"
#include "engine/text/text.h"
#include "forging/replay/battle_replay.h"
#include "tests/engine/input/touch_test.h"

namespace {

using namespace Forging;
using ActionType = BattleLog::ActionType;

TEST(ReplayTest, BarriersComeFirstAndDebuffsLast) {
  constexpr ActionType ranks[][3] = {{ActionType::Gauge, ActionType::Gauge, ActionType::Gauge},
                                     {ActionType::NormalAttack, ActionType::SkillAttack, ActionType::Buff},
                                     {ActionType::Debuff, ActionType::Debuff, ActionType::Debuff}};
  for (int i = 0; i < 3; ++i)
    for (int j = 0; j < 3; ++j)
      for (const ActionType self : ranks[i])
        for (const ActionType rival : ranks[j]) {
          // Only the sign counts, so both sides are cut down to -1, 0 or 1. A Gauge against a
          // Debuff gives -1, and two of one rank give 0.
          const int order = ActsEarlier(self, rival);
          EXPECT_EQ((order > 0) - (order < 0), (i > j) - (i < j)) << int(self) << " against " << int(rival);
        }
}

TEST(ReplayTest, TheBarIsSharedByDamage) {
  // Without damage the bar is split in half. The last pair adds up to four billion, more than a
  // 32-bit int holds.
  const struct {
    int own, rival;
    float share;
  } cases[]{{0, 0, 0.5f}, {100, 0, 1}, {0, 100, 0}, {300, 100, 0.75f}, {2'000'000'000, 2'000'000'000, 0.5f}};
  for (const auto& [own, rival, share] : cases)
    EXPECT_FLOAT_EQ(ForgingBattleGauge::ShareOf({{own, rival}}), share) << own << " : " << rival;
}

TEST(ReplayTest, LeagueGaugesShowTheWayToTheNextRank) {
  const LeagueSteps steps{{10, 100, 250}};
  // Rank 1 reaches from 10 to 100, so 55 points are 45 of 90, a half. The last rank has no next
  // one and stays full.
  const struct {
    int rank, points;
    float share;
  } cases[]{{0, 0, 0}, {1, 10, 0}, {1, 55, 0.5f}, {2, 100, 0}, {3, 250, 1}, {3, 999, 1}};
  for (const auto& [rank, points, share] : cases)
    EXPECT_FLOAT_EQ(steps.ShareOf(rank, points), share) << rank << " with " << points;
}

TEST(ReplayTest, WhatGoesBeyondTheLastRankIsNoBonus) {
  const LeagueSteps steps{{10, 100}};
  Manager::SageLeagueGain gain;
  // The current points include the bonus, and the last rank begins at 100. At 104 the player came
  // from 94, so 6 of the 10 count; at 120 the bonus began at 110 and none does.
  gain.BeforeLeagueRank = 1, gain.CurrentLeaguePoint = 90, gain.WinCountBonusPoint = 10;
  EXPECT_EQ(BonusOf(gain, steps).points, 10);
  gain.CurrentLeaguePoint = 104;
  EXPECT_EQ(BonusOf(gain, steps).points, 6);
  gain.CurrentLeaguePoint = 120;
  EXPECT_EQ(BonusOf(gain, steps).caption, "");
}

TEST_F(TouchTest, ABonusLeavesTheLeaguesNameFree) {
  const LeagueSteps steps{{10, 100'000}};
  constexpr int all = 9'999;
  for (const auto& [wins, inRow, score] : {std::tuple{all, 0, 0}, {0, all, 0}, {0, 0, all}, {18, all, 0}, {18, 0, all}})
    for (const float rate : {1.f, 1.5f}) {
      Manager::SageLeagueGain gain;
      gain.BeforeLeagueRank = 1, gain.CampaignBonusRate = rate;
      gain.WinCountBonusPoint = wins, gain.ConsecutiveWinBonusPoint = inRow, gain.DisasterScoreBonusPoint = score;
      auto& gauge = Instantiate<LeagueGauge>(&canvas);
      gauge.Init(gain, steps, BonusOf(gain, steps));
      Object& name = *gauge.object.Find("Title");
      // Fits the box to its text, so that its right edge is where the letters end.
      name.SetSize(name.Get<Text>()->PreferredSize());
      EXPECT_LT(name.WorldCorners()[3].x, gauge.object.Find("Bonus")->WorldCorners()[0].x)
          << BonusOf(gain, steps).caption << " at " << rate;
    }
}

}  // namespace
