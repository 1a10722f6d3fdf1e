// Simulated battles of the training ground, over many seeds.
#include "data/forging/forging_tables.h"
#include "data/forging/read_battle_log.h"
#include "data/forging/stage_tables.h"
#include "data/mission/mission_character_table.h"
#include "server/forging/ground.h"
#include "server/forging/simulation.h"
#include "tests/server/server_test.h"
#include "util/servers/environment.h"

namespace {

using namespace Server;
using namespace Forging;

// Lets teams drawn by chance fight in the server's simulation. The seed decides the teams as well
// as the course of the battle, so a failing one can be repeated.
class SimulatedBattles : public ServerTest {
 protected:
  static BattleTables TablesOf(const Call& call) {
    return {RatingTables(call), call.Master<ForgingLeaderSkillTable>(), call.Master<ForgingLeaderSkillEffectTable>(),
            call.Master<ForgingMemberSkillTable>(), call.Master<ForgingMemberSkillEffectTable>()};
  }

  // Nine forms by chance, so that all skills meet, whose parameters and score have this level.
  static Forging::Team DrawTeam(const Call& call, int level, int skillLevel, Random& chance) {
    std::vector<MissionCharaId> forms;
    for (const auto& [id, form] : call.Master<MissionCharacterTable>().AllRows()) forms.push_back(id);
    Forging::Team team;
    for (Forging::Team::Members& members : team.positions)
      for (Fighter& fighter : members)
        fighter = {.row = 1,
                   .form = forms[size_t(chance.Int(0, int(forms.size())))],
                   .parameters = std::vector(5, level),
                   .score = 5 * level,
                   .leaderSkillLevel = skillLevel,
                   .memberSkillLevel = skillLevel};
    return team;
  }
  // Battles have the seeds 1 to count. Own team, rival and simulation draw from the same chance in
  // this order, so another order would give other battles and could shift the win counts that
  // tests have bounds for. The callback gets the log by value and may change it.
  void EachBattle(int count, int ownLevel, int rivalLevel, const std::function<void(const Matchup&, BattleLog)>& see) {
    Arrange([&](Call& call) {
      const BattleTables tables = TablesOf(call);
      for (int seed = 1; seed <= count; ++seed) {
        Random chance(seed);
        Matchup matchup;
        matchup.own = DrawTeam(call, ownLevel, 3, chance);
        matchup.rival.team = DrawTeam(call, rivalLevel, 3, chance);
        see(matchup, Simulate(matchup, tables, chance));
      }
    });
  }
};

TEST_F(SimulatedBattles, ClientsReadThemAndTheirTotals) {
  EachBattle(50, 900, 900, [](const Matchup&, const BattleLog& log) {
    const BattleLog read = ReadBattleLog(ToReply(log));
    EXPECT_EQ(read.TotalDamage, log.TotalDamage);
    EXPECT_EQ(read.IsWin, log.IsWin);
    // Details are compared as written text, which covers whatever ToReply writes without naming
    // each field.
    const auto details = DetailsOf(log), detailsOfRead = DetailsOf(read);
    for (const Side side : bothSides) {
      const std::string text = ToReply(details[side]).Write();
      EXPECT_EQ(ToReply(detailsOfRead[side]).Write(), text);
      EXPECT_EQ(ToReply(ReadBattleDetail(ToReply(details[side]))).Write(), text);
    }
  });
}

TEST_F(SimulatedBattles, ClientsRefuseAnActionThatTheyDoNotKnow) {
  EachBattle(1, 900, 900, [](const Matchup&, BattleLog log) {
    // The log is this callback's own copy. One unknown action in the first turn must be enough to
    // refuse the whole log.
    log.PositionLogs[0].TurnLogs[0].ActionLogs[0].Members[Side::Self]->ActionType = BattleLog::ActionType(5);
    EXPECT_THROW(ReadBattleLog(ToReply(log)), JsonError);
  });
}

TEST_F(SimulatedBattles, KeepTheRulesThatTheReplayReliesOn) {
  using ActionType = BattleLog::ActionType;
  std::map<ActionType, int> deeds;
  int broken = 0, nullified = 0, leaderSkills = 0;
  EachBattle(2000, 900, 900, [&](const Matchup&, const BattleLog& log) {
    int64_t sum = 0;
    for (const BattleLog::PositionLog& position : log.PositionLogs) {
      // ASSERT leaves only this callback, so the battles of the other seeds still run.
      ASSERT_EQ(position.TurnLogs.size(), 10);
      leaderSkills += position.LeaderSkillFlag[Side::Self];
      // Gauge and barrier are followed through all turns of a position and start anew with the
      // next. The empty rate before the first action isn't equal to 0, so it doesn't pass for a
      // broken barrier.
      BySide<int> before;
      BySide<std::optional<int>> rates;
      for (const BattleLog::TurnLog& turn : position.TurnLogs)
        for (const BattleLog::ActionLog& action : turn.ActionLogs)
          for (const Side side : bothSides) {
            const auto& member = *action.Members[side];
            ++deeds[member.ActionType];
            nullified += member.ActionType == ActionType::Gauge && member.ActionValue == 0;
            broken += action.BarrierRate[side] == 0;
            EXPECT_GE(DamageOf(action, side), 0);
            // The gauge is a running total: if it goes from 0 to 300 to 450, the damages must be
            // 300 and 150.
            EXPECT_EQ(action.Gauge[side] - before[side], DamageOf(action, side));
            // After a rate of 0, only a Gauge action may show a barrier again.
            EXPECT_FALSE(rates[side] == 0 && action.BarrierRate[side] &&
                         action.Members[side]->ActionType != ActionType::Gauge)
                << "a broken barrier is back";
            if (action.BarrierDamageAmount[side]) EXPECT_TRUE(action.BarrierRate[side]);
            if (member.ActionType == ActionType::Buff || member.ActionType == ActionType::Debuff)
              EXPECT_TRUE(member.ActionBuffType);
            before[side] = action.Gauge[side];
            rates[side] = action.BarrierRate[side];
          }
      // After the last turn this is the final gauge of the own side; the finals of all positions
      // must make up TotalDamage.
      sum += before[Side::Self];
    }
    EXPECT_EQ(sum, log.TotalDamage);
  });
  EXPECT_EQ(deeds.size(), 5) << "every kind of action is seen";
  // Makes sure that the rules above were put to the test: without broken barriers or nullified
  // gauges, some checks would pass for lack of cases.
  EXPECT_GT(std::min({broken, nullified, leaderSkills}), 100);
}

TEST_F(SimulatedBattles, TheStrongerSideUsuallyWins) {
  struct {
    int own, leastPercent, mostPercent;
  } const cases[]{{900, 45, 55}, {1000, 70, 90}, {1300, 97, 100}};
  for (const auto& [own, least, most] : cases) {
    int wins = 0;
    // Levels don't influence what is drawn, so each case meets the same forms for the same seed
    // and differs only by the own level.
    EachBattle(1000, own, 900, [&](const Matchup&, const BattleLog& log) { wins += log.IsWin; });
    // Of 1000 battles, one percent is 10 wins: equal sides must win 450 to 550.
    EXPECT_GE(wins, 10 * least) << own;
    EXPECT_LE(wins, 10 * most) << own;
  }
}

// With what an automatic party has after three days of play.
TEST_F(SimulatedBattles, ANewcomerWinsEachCountrysFirstTrialAndNotTheLast) {
  constexpr int level = 170, battles = 100;
  Arrange([&](Call& call) {
    for (const auto& info : call.Master<ForgingTrialStageTable>().AllRows()) {
      Matchup matchup{.stage = StageOf(info, call.Master<ForgingParamGroupTable>())};
      matchup.rival = call.Master<ForgingTrialNpcPartyTable>().GetRival(matchup.stage.npc_party_id,
                                                                        call.Master<ForgingNpcCharacterTable>());
      int wins = 0;
      for (int seed = 1; seed <= battles; ++seed) {
        Random chance(seed);
        // The whole team is drawn even if the stage uses only some positions, so a seed gives the
        // same fighters on every stage.
        const Forging::Team team = DrawTeam(call, level, 1, chance);
        for (const MissionCharaPosition position : matchup.stage.positions)
          matchup.own.At(position) = team.At(position);
        wins += Simulate(matchup, TablesOf(call), chance).IsWin;
      }
      // With 100 battles, wins are percent. Nothing is demanded of trial levels other than 1 and
      // 4.
      if (info.trial_level == 1) EXPECT_GE(wins, 90) << info.stage_name;
      if (info.trial_level == 4) EXPECT_LE(wins, 10) << info.stage_name;
    }
  });
}

}  // namespace
