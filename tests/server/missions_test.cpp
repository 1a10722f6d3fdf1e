/*
 * Fights disasters and rivals through the server's endpoints and compares the reply with the
 * stored state and with what Home or User shows afterwards. The constructor gives a party, 20
 * mission points and two of item 207; Meet raises a disaster, Hit writes the request that attacks
 * it, and Mp reads the points left. An attack needs a raised disaster and a training needs a
 * picked stage, so that order runs through the tests. Two tests call Decide directly, without a
 * request, to examine its log over many battles.
 */
#include "data/events/event_effective.h"
#include "data/master/lookups.h"
#include "data/mission/character_rules.h"
#include "data/mission/mission_character_table.h"
#include "server/awakened/characters.h"
#include "server/base/players.h"
#include "server/boot/profile.h"
#include "server/events/events.h"
#include "server/items/rewards.h"
#include "server/mission/battle.h"
#include "server/mission/disasters.h"
#include "server/player/params.h"
#include "tests/server/server_test.h"

namespace {

using namespace Server;
using Awakened::Parameters;

// The player's first party is full: the rows 1 to 10.
class MissionServer : public ServerTest {
 protected:
  MissionServer() {
    // Calls the endpoint's rule without a request, to fill party 1, with which Hit attacks by
    // default.
    Arrange(FindEndpoint("walk/disasterParty")->rule);
    Arrange([](Call& call) {
      call.State<Params>().mp.points = 20;
      call.State<Items>().counts[ItemID(207)] = 2;
    });
  }

  void Meet(int rank) {
    Arrange([rank](Call& call) { Raise(call, {rank}); });
  }
  static std::string Hit(int disaster, int mp, const std::string& items = "", int party = 1) {
    return fmt::format(R"({{"disaster_id":{},"party_no":{},"subtract_mp":{},"items":[{}]}})", disaster, party, mp,
                       items);
  }
  int Mp() {
    int points = 0;
    Arrange([&](Call& call) { points = RenewParams(call).mp.points; });
    return points;
  }
};

// Applies the log to the camps as they were before the battle. Entries of value type 1 change
// parameters; for them target_party, target_pos_ids and target_param_delta are read by the same
// index: which camp, which place in it, by how much. A place that doesn't exist makes at throw
// instead of spoiling the totals.
void Replay(const MissionOutcome& outcome, std::array<MissionCamp, 2>& camps) {
  for (const auto& entry : outcome.log)
    for (size_t i = 0; i < entry.target_pos_ids.size(); ++i)
      if (entry.target_value_type == 1)
        Awakened::Raise(camps.at(size_t(entry.target_party[i])).at(size_t(entry.target_pos_ids[i])).parameters,
                        entry.target_param_delta[i]);
}

TEST_F(MissionServer, TheLogExplainsEveryTotal) {
  Arrange([](Call& call) {
    // Levels and characteristics are drawn anew in each battle, so the many rounds reach rare
    // combinations too.
    for (int i = 0; i < 10'000; ++i) {
      MissionMatchup matchup{.stage = DrawMissionStage(call).Favours(), .items = {ItemID(207), ItemID(201)}};
      for (int row = 1; row <= 10; ++row) {
        Character member = call.State<Characters>().Owned(row);
        member.disaster_member_skill_lv = call.chance.Int(1, 6);
        member.acquired_characteristics = {CharacteristicId(call.chance.Int(1, 31))};
        matchup.own.push_back(FighterOf(call, member, row == 1));
        // Odd rounds fight a copy of the own party, even ones have no rival, and the log must add
        // up in both cases.
        if (i % 2) matchup.rival.push_back(matchup.own.back());
      }
      const MissionOutcome outcome = Decide(call, matchup);
      std::array camps{matchup.own, matchup.rival};
      Replay(outcome, camps);
      ASSERT_EQ(MissionOutcome::Total(camps[0]), MissionOutcome::Total(outcome.own));
      ASSERT_EQ(MissionOutcome::ByPosition(camps[1]), MissionOutcome::ByPosition(outcome.rival));
      for (const auto& entry : outcome.log) {
        constexpr int rivalsSkill = 5, raisesScore = 4;
        ASSERT_FALSE(entry.source_type == rivalsSkill && entry.target_value_type == raisesScore) << "it isn't theirs";
      }
    }
  });
}

TEST_F(MissionServer, WhoMakesSkillsMoreLikelyActsBeforeTheOtherMembers) {
  constexpr int ownSkill = 4, skillChance = 2, lastPlace = 9;
  constexpr MissionSkillId raisesParameter{11}, helpsSkills{19};
  Arrange([](Call& call) {
    MissionMatchup matchup{.stage = DrawMissionStage(call).Favours()};
    for (int row = 1; row <= 10; ++row) {
      matchup.own.push_back(FighterOf(call, call.State<Characters>().Owned(row), row == 1));
      // Place 9, the last, gets the skill that makes others likelier. If the members acted in
      // party order, its entry would come after theirs.
      if (row > 1) matchup.own.back().skill = row - 1 == lastPlace ? helpsSkills : raisesParameter;
    }
    int helped = 0;
    for (int i = 0; i < 100; ++i) {
      std::vector<int> changes;
      for (const auto& entry : Decide(call, matchup).log)
        if (entry.source_type == ownSkill && entry.source_id > 0) changes.push_back(entry.target_value_type);
      const auto isHelp = [](int change) { return change == skillChance; };
      helped += int(std::ranges::count_if(changes, isHelp));
      // Entries for the chance of skills must come before those of other kinds. An empty list
      // passes too, which is why helped has to be above 0 in the end.
      ASSERT_TRUE(std::ranges::is_partitioned(changes, isHelp));
    }
    EXPECT_GT(helped, 0);
  });
}

TEST_F(MissionServer, AWoundedDisasterWaitsForTheNextAttack) {
  Meet(4);
  Arrange([](Call& call) { call.State<Items>().counts[ItemID(201)] = 1; });
  const Json first = Ask("game/eventDisasterStart", Hit(4, 1, "207,201"));
  EXPECT_EQ(first.Int("final_judge_result"), 0);
  EXPECT_EQ(first["user"]["items"].Int("207"), 1);
  EXPECT_EQ(first["user"]["items"].Int("201"), 0);
  EXPECT_EQ(Mp(), 19);
  const int hp = first["current_disaster"].Int("actual_hp");
  EXPECT_EQ(hp, first["current_disaster"].Int("max_hp") - first.Int("self_params_total"));

  const Json second = Ask("game/eventDisasterStart", Hit(4, 2));
  // Two mission points count threefold, not double: 20 - 1 - 2 = 17 are left, and the disaster
  // loses 3 times the total.
  EXPECT_EQ(second.Int("self_params_total_multiplied_by_mp"), 3 * second.Int("self_params_total"));
  EXPECT_EQ(Mp(), 17);
  EXPECT_EQ(second["disaster_hp_history"].Items().size(), 3);
  EXPECT_EQ(Home()["disaster"].Int("actual_hp"), hp - 3 * second.Int("self_params_total"));
}

TEST_F(MissionServer, AVictoryPaysWhatItShows) {
  Meet(1);
  const int before = State<Items>().Count(ItemIds::growthPoint);
  const Json reply = Ask("game/eventDisasterStart", Hit(1, 1));
  EXPECT_EQ(reply.Int("final_judge_result"), 1);
  EXPECT_EQ(State<Items>().Count(ItemIds::growthPoint), before + reply.Int("get_mp"));
  EXPECT_EQ(reply["disaster_hp_history"].Items().back().Int(), 0);
  EXPECT_GT(reply["forging_sage_league"].Int("current_league_point"), 0);
  EXPECT_EQ(reply["forging_sage_league"].Int("win_count_bonus_point"), 10);
  EXPECT_FALSE(Home().Has("disaster"));

  Meet(1);  // the next one is stronger, and known
  EXPECT_EQ(Home()["disaster"].Int("lv"), 11);
  EXPECT_TRUE(Home()["disaster"].Bool("can_skip"));

  // Sets the count of victories straight to 5, from where the bonus of 10 is no longer paid.
  Arrange([](Call& call) { call.Edit("battle_habit/wins", 5); });  // only so many victories of a day have a bonus
  EXPECT_EQ(Ask("game/eventDisasterStart", Hit(1, 1))["forging_sage_league"].Int("win_count_bonus_point"), 0);
}

TEST_F(MissionServer, AVictoryListsTheCurrencyOfTheRunningEvent) {
  server->TurnOnEvents("box");
  const ItemID keys{Home()["event"].Int("box_piece_id")};
  Meet(1);
  const Json reply = Ask("game/eventDisasterStart", Hit(1, 1));
  const auto& listed = reply["drop_items"].Items();
  const auto drop = std::ranges::find(listed, int(keys), [](const Json& item) { return item.Int("id"); });
  ASSERT_NE(drop, listed.end());
  // The player held no keys before the fight, so the drop and the whole stock are the same number.
  EXPECT_EQ(drop->Int("count"), State<Items>().Count(keys));
}

TEST_F(MissionServer, AVictoryCountsForTheRunningEventOnly) {
  constexpr ItemID points{10000};
  server->TurnOnEvents("point");
  const DateTime end = FromJson<DateTime>(Home()["event"]["event_end_time"]);
  Meet(1);
  const int earned = Ask("game/eventDisasterStart", Hit(1, 1)).Int("get_event_pt");
  EXPECT_GE(earned, PointsForDisaster(1));
  EXPECT_EQ(State<Items>().Count(points), earned);

  // The disaster is raised 10 minutes before the end of the event and attacked 10 minutes after
  // it, when it is gone. Home then takes away the points that were left.
  server->SetNow(end - TimeSpan::FromMinutes(10));
  Meet(1);
  Pass(TimeSpan::FromMinutes(20));
  EXPECT_NE(StatusOf("game/eventDisasterStart", Hit(1, 1)), 0) << "it went with its event";
  Home();
  EXPECT_EQ(State<Items>().Count(points), 0);
}

TEST_F(MissionServer, TheBestHeroOfTheEventAddsToItsPoints) {
  server->TurnOnEvents("point");
  Home();
  Arrange([](Call& call) {
    const EventTurn turn = RequireEvent(call);
    const auto& bonuses = call.Master<EventEffectiveTable>().GetDic().Get(turn.id);
    // Rows 2 and 5 get heroes with bonuses of 10 and 20 percent. The better one alone counts: a
    // fifth of the points on top, 6/5 in all, where the sum of both would give 30 percent.
    for (const auto& [row, value] : {std::pair(2, 10), std::pair(5, 20)}) {
      Character& hero = call.State<Characters>().Owned(row);
      hero.mission_char_id = MissionCharaId(
          FindRow(bonuses, &EventEffectiveInfo::type, EventEffectiveType::mini, &EventEffectiveInfo::value, value)
              ->key_id);
      hero.get_time = turn.start;
    }
  });
  Meet(1);
  const Json reply = Ask("game/eventDisasterStart", Hit(1, 1));
  EXPECT_EQ(reply.Int("special_bonus_event_pt"), PointsForDisaster(1) / 5);
  EXPECT_EQ(reply.Int("get_event_pt"), PointsForDisaster(1) * 6 / 5);
}

TEST_F(MissionServer, AVictoryTellsThatItFinishedAReprint) {
  server->TurnOnEvents("reprint");
  Home();
  Ask("game/multipleReplayEventSelect", R"({"multiple_replay_id":1})");
  const auto finishes = [&] {
    Meet(1);
    return Ask("game/eventDisasterStart", Hit(1, 1)).Bool("is_last_reward_just_taken");
  };
  EXPECT_FALSE(finishes());
  // Leaves the player with 14'999 points whatever the first victory gave, so the next one takes
  // the last reward. The victory after it reports nothing, as the reward was taken before.
  Arrange([](Call& call) { AddEventPoints(call, 14'999 - PointsIn(call, RequireEvent(call))); });
  EXPECT_TRUE(finishes());
  EXPECT_FALSE(finishes());
}

TEST_F(MissionServer, WhatCannotBeFoughtCostsNothing) {
  EXPECT_NE(StatusOf("game/eventDisasterStart", Hit(1, 1)), 0);
  Meet(3);
  // Two of 208 and two of 207 are held, so the first body isn't refused for a lack of items,
  // whereas the last asks for three of 207.
  Arrange([](Call& call) { call.State<Items>().counts[ItemID(208)] = 2; });
  for (const std::string& body : {Hit(3, 1, "207,207,208,208"), Hit(2, 1), Hit(3, 0), Hit(3, 6), Hit(3, 1, "201"),
                                  Hit(3, 1, "4"), Hit(3, 1, "", 2), Hit(3, 1, "207,207,207")})
    EXPECT_NE(StatusOf("game/eventDisasterStart", body), 0) << body;
  // After eight refusals the points and items are still those of the constructor.
  EXPECT_EQ(std::pair(Mp(), State<Items>().Count(ItemID(207))), std::pair(20, 2));
  Pass(TimeSpan::FromHours(2));
  EXPECT_EQ(StatusOf("game/eventDisasterStart", Hit(3, 1)), 10024) << "the client tells that its time is over";
}

TEST_F(MissionServer, GivingUpLeadsToTheNextOfTheChainUnlessItsHourIsOver) {
  const auto meetTwo = [](Call& call) { Raise(call, {1, 2}, Chain::Yes); };
  Arrange([](Call& call) { call.State<Disasters>().strength = 3; });
  Arrange(meetTwo);
  // Two hours are past the disaster's time, so giving up ends the chain. The second chain is given
  // up in time and leads to rank 2, which at strength 3 is level 22; after that one nothing
  // follows.
  Pass(TimeSpan::FromHours(2));
  EXPECT_FALSE(Ask("game/eventDisasterStop").Has("next_disaster"));
  Arrange(meetTwo);
  const Json next = Ask("game/eventDisasterStop")["next_disaster"];
  EXPECT_EQ(std::pair(next.Int("lv"), next.Int("disaster_current_index")), std::pair(22, 2));
  EXPECT_FALSE(Ask("game/eventDisasterStop").Has("next_disaster"));
}

TEST_F(MissionServer, ARivalIsFoughtOnThePickedStage) {
  const std::string stage = R"("stage_id":1,"party_no":1)", fight = "{" + stage + R"(,"rival_no":0,"items":[]})";
  EXPECT_NE(StatusOf("game/missionTrainingStart", fight), 0);
  Ask("game/missionStagePick", R"({"stage_id":1})");
  const auto rivals = [&](bool isForced) {
    return Ask("game/missionRivalList", fmt::format(R"({{{},"force_update_flag":{}}})", stage, isForced))["rival_list"];
  };
  const Json first = rivals(false);
  EXPECT_EQ(first.Items().size(), 6);
  // The list stays as drawn until a new one is forced, so rival_no picks from what the player has
  // seen.
  EXPECT_EQ(rivals(false).Write(), first.Write());
  EXPECT_NE(rivals(true).Write(), first.Write());
  const auto wearsMedal = [](const Json& member) { return member.Int("set_medal_id") > 0; };
  EXPECT_TRUE(std::ranges::any_of(first.Items().back()["mission_characters"].Items(), wearsMedal)) << "the strongest";

  Arrange([](Call& call) {
    // The ids are copied first, because deleting players while going through Others would change
    // what is being read.
    std::vector<std::string> leaving;
    for (const Player* other : call.Others() | std::views::drop(1)) leaving.push_back(other->uid);
    for (const std::string& other : leaving) call.players.Delete(other);
  });
  EXPECT_EQ(rivals(false).Items().size(), 6) << "others take the place of those who have left";

  const Json reply = Ask("game/missionTrainingStart", fight);
  int wins = 0;
  // Two of the three totals have to be higher for a victory, and a tie isn't a win.
  for (size_t i = 0; i < 3; ++i)
    wins += reply["self_params_total"].Items()[i].Int() > reply["rival_params_total"].Items()[i].Int();
  EXPECT_EQ(reply.Int("final_judge_result"), int(wins >= 2));
  EXPECT_EQ(User()["params"].Int("mission_training_count"), 1);
  EXPECT_EQ(Mp(), 19);
  const auto owned = State<Characters>().owned;
  EXPECT_EQ(std::ranges::max(owned, {}, &Character::mission_join_count).mission_join_count, 1) << "lists don't count";
  // The same request again is refused: one pick of a stage allows one battle.
  EXPECT_NE(StatusOf("game/missionTrainingStart", fight), 0);
}

TEST_F(MissionServer, TheHoursChanceIsNeverAtAStageThatHasClosed) {
  const int stageOfWeekends = 6;
  const auto chance = [this] { return Ask("game/missionStageChance").Int("chance_stage_id"); };
  // Goes from week to week, at 3:30 on Mondays, which still belongs to the Sunday before, until
  // the chance falls on stage 6. 40 minutes later it is 4:10, a new day has begun and the stage is
  // closed.
  for (DateTime sundayNight(2027, 1, 11, 3, 30); chance() != stageOfWeekends; sundayNight = sundayNight.AddDays(7))
    server->SetNow(sundayNight);
  Pass(TimeSpan::FromMinutes(40));
  EXPECT_NE(chance(), stageOfWeekends);
}

TEST_F(MissionServer, OnlyTheFirstBattleAgainstARivalIsFree) {
  const DateTime sunday(2027, 1, 10, 12, 0);  // when a stage is open that costs more
  server->SetNow(sunday);
  // The free battle belongs to the guide, so the player is put back before it. That battle sets
  // mission to finished; the second one at stage 1 then costs 1 point and the one at stage 6 costs
  // 2.
  Arrange([](Call& call) { call.State<Tutorials>().mission = call.State<Tutorials>().forging = 0; });
  for (const auto& [id, cost] : {std::pair(1, 0), {1, 1}, {6, 2}}) {
    const int before = Mp();
    const std::string place = fmt::format(R"("stage_id":{},"party_no":1)", id);
    const Json stage = Ask("game/missionStagePick", "{" + place + "}")["stage"];
    if (cost == 0) EXPECT_EQ(stage.Int("place"), 1);  // as the guide says
    Ask("game/missionRivalList", "{" + place + R"(,"force_update_flag":true})");
    Ask("game/missionTrainingStart", "{" + place + R"(,"rival_no":0,"items":[]})");
    EXPECT_EQ(Mp(), before - cost);
    EXPECT_EQ(State<Tutorials>().mission, Tutorials::finished);
  }
}

}  // namespace
