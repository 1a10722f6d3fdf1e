// The playback of a battle, before anything of it is seen.
#include <gtest/gtest.h>

#include "mission/battle/mission_frame_counter.h"
#include "mission/battle/schedule.h"

namespace {

using namespace Mission;
using enum BattleActionType;
using EffectLog = Manager::HomeData::MissionResultInfo::EffectLog;

// Fixture of a battle in which each place starts from the same round numbers: 90 effected and 100
// final for the own side, 50 and 50 for the rival. Any other result in a test therefore comes from
// what that test adds.
class MissionBattleTest : public testing::Test {
 protected:
  MissionBattleTest() {
    for (int place = 0; place < places; ++place) {
      battle.own[place] = {.place = place, .effectedParams = {90}, .finalParams = {100}};
      battle.rival[place] = {.place = place, .effectedParams = {50}, .finalParams = {50}};
    }
  }
  // The skill flags have to be set before SetupAttackInfo, which deals out phases, actions and
  // particles from them. The two arrays hold one power for each position, in the order Sky, Land,
  // Marine.
  void SetUpWith(std::vector<int> skilled, std::array<int, 3> own = {}, std::array<int, 3> rival = {}) {
    for (const int place : skilled) battle.own[place].isActivateSkill = true;
    SetupAttackInfo(battle, own, rival, random);
  }
  // Looks at the own side only: the three places of a position, summed from its first place on.
  int Count(PositionType position, BattleActionType action) const {
    int count = 0;
    for (int i = 0; i < 3; ++i) count += battle.own[FirstPlaceOf(position) + i].GetAcitonNum(action);
    return count;
  }
  // The highest HP is set only in the record after the battle, and both forms come out right with
  // that.
  void Meet(int hp, int after) {
    battle.mode = ModeType::Disaster;
    battle.disaster.actual_hp = hp;
    battle.disasterAfter.actual_hp = after;
    battle.disasterAfter.max_hp = 1000;
  }

  Battle battle;
  // A fixed start value, so that every run draws the same times and hits.
  Random random{1};
};

// Places 1 and 3 share a position, so the skill of 3 has to wait for phase 2, while 5 belongs to
// another position and joins 1 in phase 1. That makes two phases of 4.3 seconds, and the actions
// of place 3 lie between 9.9 and 18.5.
TEST_F(MissionBattleTest, OneSkillOfAPositionWorksInAPhase) {
  SetUpWith({1, 3, 5});
  EXPECT_EQ(battle.own[1].skillActivePhase, 1);
  EXPECT_EQ(battle.own[3].skillActivePhase, 2);
  EXPECT_EQ(battle.own[5].skillActivePhase, 1);
  EXPECT_EQ(battle.TotalPhaseNum(), 2);
  EXPECT_EQ(battle.GetActivateSkillCharaInfoList(1).size(), 2u);
  for (const auto& action : battle.own[3].actionList)
    EXPECT_TRUE(action.time >= 9.9 && action.time < 9.9 + 2 * 4.3) << action.time;
}

// The step lies at one and a half times the rival's power: 150 against 100 gives two Offset
// actions, 149 against 100 only one. With 100 against 150 all three members are left with Attack.
TEST_F(MissionBattleTest, PowerDecidesHowOftenAPositionIsHit) {
  SetUpWith({}, {150, 149, 100}, {100, 100, 150});
  EXPECT_EQ(Count(PositionType::Sky, Offset), 2);
  EXPECT_EQ(Count(PositionType::Land, Offset), 1);
  EXPECT_EQ(Count(PositionType::Marine, Offset), 0);
  EXPECT_EQ(Count(PositionType::Marine, Attack), 3);
}

// An effect of source type 2 enters both sums, one of type 4 only the final one: 100 + 5 + 10 + 1
// = 116, but 90 + 5 = 95. Party 1 is the rival, so 50 - 20 = 30. Place 77 does not exist, and its
// 9 is not counted in the skill power of member 2 either, which stays at 10 + 1.
TEST_F(MissionBattleTest, OwnSkillsCountOnlyInTheEnd) {
  const EffectLog logs[] = {{.source_type = 2,
                             .target_value_type = 1,
                             .target_party = {0},
                             .target_pos_ids = {4},
                             .target_param_delta = {{5, 0, 0, 0, 0}}},
                            {.source_type = 4,
                             .source_id = 2,
                             .target_value_type = 1,
                             .target_party = {0, 1, 0},
                             .target_pos_ids = {4, 4, 77},
                             .target_param_delta = {{10, 1, 0, 0, 0}, {-20}, {9}}}};
  ApplyEffectLog(battle, logs);
  EXPECT_EQ(battle.own[4].Power(), 116);
  EXPECT_EQ(battle.own[4].EffectedPower(), 95);
  EXPECT_EQ(battle.rival[4].Power(), 30);
  EXPECT_EQ(battle.own[2].SkillPower(), 11);
  EXPECT_TRUE(battle.own[2].isActivateSkill && battle.own[0].isActivateSkill && !battle.own[4].isActivateSkill);
}

// Member 0 gives place 4 both ScoreUp and Disabled, and ScoreUp is shown; in phase 1 member 5
// gives it Disabled and SKillUp, and Disabled is shown. The lists have to be filled before the
// setup, which chooses the particles.
TEST_F(MissionBattleTest, TheStrongestBuffIsShown) {
  battle.own[0].buffInfoList = {{BuffType::ScoreUp, {0, 4}}, {BuffType::Disabled, {4, 5}}};
  battle.own[5].buffInfoList = {{BuffType::Disabled, {4}}, {BuffType::SKillUp, {4}}};
  SetUpWith({0, 5});
  EXPECT_EQ(battle.own[4].buffParticle[0], BuffType::ScoreUp);
  EXPECT_EQ(battle.own[5].buffParticle[0], BuffType::Disabled);
  EXPECT_EQ(battle.own[4].buffParticle[1], BuffType::Disabled);
}

TEST_F(MissionBattleTest, TheDisasterChangesAtThirtyPercent) {
  using enum DisasterFormType;
  using Cutin = DisasterDisappearCutinType;
  struct Case {
    int hp, after;
    DisasterFormType form, formAfter;
    Cutin cutIn;
  };
  // With 1000 as the highest HP, 301 is still the first form and 300 already the second. A cut-in
  // needs a change of form, so 300 to 1 has none, and a fall from the first form straight to zero
  // shows only KnockDown.
  for (const auto& [hp, after, form, formAfter, cutIn] :
       {Case{1000, 301, First, First, Cutin::None}, Case{301, 300, First, Second, Cutin::NextForm},
        Case{300, 1, Second, Second, Cutin::None}, Case{1000, 0, First, Third, Cutin::KnockDown}}) {
    Meet(hp, after);
    EXPECT_EQ(battle.DisasterCurrentForm(), form) << hp;
    EXPECT_EQ(battle.DisasterAfterForm(), formAfter) << after;
    EXPECT_EQ(battle.DisasterDisappearCutin(), cutIn) << after;
  }
}

// Three skills of one position take three phases. With 1 as the last phase that has a cut-in, two
// of them go, 2 * 4.3 = 8.6 seconds, and a disaster that is beaten adds twice three seconds.
TEST_F(MissionBattleTest, TheScheduleLeavesOutWhatIsNotPlayed) {
  SetUpWith({1, 2, 3});
  EXPECT_NEAR(Schedule(battle).end, 34.583334, 1e-4);
  battle.lastCutInPhase = 1;
  EXPECT_NEAR(Schedule(battle).end, 34.583334 - 8.6, 1e-4);
  Meet(1000, 0);
  EXPECT_NEAR(Schedule(battle).end, 34.583334 - 8.6 + 3 + 3, 1e-4);
}

// Each hit starts at the HP where the one before ended. The last one starts at 300, 30 percent of
// the full HP, and takes all that is left.
TEST_F(MissionBattleTest, TheHitsAddUpToTheDamage) {
  Meet(1000, 0);
  SetUpWith({1});
  const auto hits = Schedule(battle).DisasterHits(battle, random);
  ASSERT_EQ(hits.size(), 6u);
  for (size_t i = 1; i < hits.size(); ++i) EXPECT_EQ(hits[i].before, hits[i - 1].after);
  EXPECT_EQ(hits.front().before, 1000);
  EXPECT_EQ(hits.back().before, 300);
  EXPECT_EQ(hits.back().after, 0);
}

// The skill's 30 are part of the own 300, so the small attacks share out only 270. Together with
// the rival's 150 they fill the gauge exactly once: (270 + 150 + 30) / 450 = 1.
TEST_F(MissionBattleTest, AllHitsFillAPositionsGauge) {
  battle.own[1].skillEffectParamToOwnCamp = {0, 30, 0, 0};
  SetUpWith({1}, {300, 300, 300}, {150, 150, 150});
  const GaugeShares shares(battle);
  EXPECT_FLOAT_EQ(shares.ownRatio, 900.f / 1350);
  float filled = shares.Skill(battle, 1, CampType::Own);
  for (int place = 1; place <= 3; ++place)
    for (const auto& action : battle.own[place].actionList)
      filled += shares.SmallAttack(battle, place, action.action == Attack ? CampType::Own : CampType::Rival);
  EXPECT_FLOAT_EQ(filled, (270.f + 150 + 30) / 450);
}

// The part of a frame is cut off, not rounded: 0.999 * 30 = 29.97 shows as 29. Seconds are not
// turned into minutes, so 100.5 gives "100 : 15".
TEST(MissionFrameCounterTest, ItCountsThirtyFramesASecond) {
  for (const auto& [seconds, text] :
       {std::pair(0.0, "00 : 00"), {2.999, "02 : 29"}, {3.0, "03 : 00"}, {100.5, "100 : 15"}})
    EXPECT_EQ(MissionFrameCounter::TextAt(seconds), text);
}

}  // namespace
