/*
 * Plays practice, limited and trial battles against a test server through its JSON endpoints, then
 * compares the replies with the stored state. The fixture gives the player nine characters and 20
 * points, and the small builders below turn their rows into request bodies. An ordinary practice
 * battle needs a fixed order of calls: fill a party, pick a stage, pick rivals for that party,
 * start. Where a test needs a state that no request brings about directly, it edits or reads that
 * state inside Arrange.
 */
#include "data/battle/league_tables.h"
#include "data/forging/party.h"
#include "data/forging/practice_tables.h"
#include "data/mission/character_rules.h"
#include "data/mission/mission_character_table.h"
#include "data/mission/my_mini.h"
#include "server/awakened/characters.h"
#include "server/battle/leagues.h"
#include "server/boot/profile.h"
#include "server/forging/stages.h"
#include "server/items/rewards.h"
#include "server/player/params.h"
#include "server/tasks/titles.h"
#include "tests/server/server_test.h"

namespace {

using namespace Server;
using Awakened::NineSlots;
namespace Points = Forging::ForgingEvaluationPoints;

// The player has three strong characters for each position, in the rows 1 to 9.
class TrainingGroundServer : public ServerTest {
 protected:
  // The rows are numbered in the order of adding, so the outer loop must go over the positions:
  // rows 1 to 3 share the first position, 4 to 6 the second and 7 to 9 the third. Everybody relies
  // on exactly this layout.
  TrainingGroundServer() {
    Arrange([](Call& call) {
      for (const MissionCharaPosition position : Awakened::memberPositions)
        for (int i = 0; i < 3; ++i) AddCharacter(call, StrongOne(call, position, i));
      call.State<Params>().mp.points = 20;
    });
  }
  // Finds the form with the given number, counted from 0, among those that fit the position and
  // aren't rarer than sr. The count goes down only on a fitting form, because && stops earlier on
  // the others: with 2, two fitting forms are passed over and the third is taken. So the three
  // characters of a position have different forms. The score is the sum of the parameters, 5 * 900
  // = 4500.
  static Character StrongOne(const Call& call, MissionCharaPosition position, int number) {
    for (const auto& [id, form] : call.Master<MissionCharacterTable>().AllRows())
      if (form.position1 == position && form.rarity <= Rarity::sr && number-- == 0)
        return {.mission_char_id = id, .basic_params = std::vector(5, 900), .score = 4500};
    throw std::logic_error("too few forms");
  }

  static NineSlots Everybody() { return {{{{1, 2, 3}, {4, 5, 6}, {7, 8, 9}}}}; }
  // Keeps the rows of the listed positions and empties the others, so Only({sky}) leaves three
  // members and an empty list leaves none.
  static NineSlots Only(const std::vector<MissionCharaPosition>& positions) {
    NineSlots party = Everybody();
    for (const MissionCharaPosition position : Awakened::memberPositions)
      if (!std::ranges::count(positions, position)) party.rows[Awakened::IndexOf(position)].fill(Awakened::noRow);
    return party;
  }
  // Sends a single party in the list. The default name isn't empty, since an empty one is refused.
  static std::string Update(int number, const NineSlots& members, const std::string& name = "隊") {
    const Json party = Forging::Party{.party_no = number, .name = name, .members = members}.Write();
    return Json::Object({{"new_forging_practice_parties", Json::ItemList{party}}}).Write();
  }
  // One body serves the rival pick, a start against the computer and a start against a drawn
  // rival. Only the last has a rival_no, so 0 leaves the key out altogether.
  static std::string Limited(int campaign, int stage, const NineSlots& party, int rival = 0) {
    Json body = Json::Object({{"campaign_id", campaign}, {"stage_id", stage}, {"limited_party", party.Write()}});
    if (rival) body.Set("rival_no", rival);
    return body.Write();
  }
  // Takes the points that RenewParams returns instead of reading the stored field, so the tests
  // compare what that call makes of them.
  int Mp() {
    int points = 0;
    Arrange([&](Call& call) { points = RenewParams(call).mp.points; });
    return points;
  }
  // Sends just the characters whose positions the stage allows, so a refusal must come from
  // another rule. The id has to be in the stage table, because the row that is found is used
  // unchecked. The result is the status alone and doesn't tell who won.
  int ClearTrial(int id) {
    std::vector<MissionCharaPosition> positions;
    Arrange([&](Call& call) {
      positions = call.Master<Forging::ForgingTrialStageTable>().FindRow(id)->position_constraint;
    });
    return StatusOf("game/forgingTrialStart",
                    Json::Object({{"stage_id", id}, {"trial_party", Only(positions).Write()}}).Write());
  }
};

// Both requests name party 2, so a test has to fill that party before it uses them.
constexpr auto practiceStart = R"({"rival_no":1,"party_no":2,"forging_practice_tutorial_flag":false})";
constexpr auto rivalPick = R"({"party_no":2,"force_update_flag":false})";

TEST_F(TrainingGroundServer, KeepsFivePracticeParties) {
  EXPECT_EQ(User()["forging_practice_parties"].Items().size(), 5);
  const Json reply = Ask("game/forgingPracticePartyUpdate", Update(2, Everybody(), "はやぶさ"));
  EXPECT_EQ(reply["parties"].Items().size(), 5) << "the client replaces all that it knows";
  // Parties are numbered from 1 in requests but lie from 0 in the list, so party 2 is at index 1.
  EXPECT_EQ(User()["forging_practice_parties"].Items()[1].String("name"), "はやぶさ");
  EXPECT_NE(StatusOf("game/missionCharacterTrade", R"({"row_id":4})"), Ok) << "a member can't leave";

  // Each of the three breaks one rule: row 1 stands in two slots, row 1 stands in the third
  // position instead of its first, and row 99 isn't owned.
  NineSlots twice = Everybody(), misplaced, foreign;
  twice.rows[0][1] = 1;
  misplaced.rows[2][0] = 1;
  foreign.rows[0][0] = 99;
  for (const NineSlots& party : {twice, misplaced, foreign})
    EXPECT_NE(StatusOf("game/forgingPracticePartyUpdate", Update(1, party)), Ok) << party.Write().Write();
  // The number 6 is one past the last party. The request after it has a valid number and fails for
  // its empty name.
  EXPECT_NE(StatusOf("game/forgingPracticePartyUpdate", Update(6, {})), Ok);
  EXPECT_NE(StatusOf("game/forgingPracticePartyUpdate", Update(1, {}, "")), Ok);
}

TEST_F(TrainingGroundServer, PracticeKeepsItsStageAndRivalsUntilTheBattle) {
  Ask("game/forgingPracticePartyUpdate", Update(2, Everybody()));
  EXPECT_NE(StatusOf("game/forgingPracticeRivalPick", rivalPick), Ok) << "no stage has been drawn";
  const Json stage = Ask("game/forgingPracticeStagePick");
  // The stages are compared as written text, so a change in any of their fields would show.
  EXPECT_EQ(Ask("game/forgingPracticeStagePick")["stage"].Write(), stage["stage"].Write());
  EXPECT_GT(stage.Int("forging_drop_group_id"), 0);
  EXPECT_NE(StatusOf("game/forgingPracticeRivalPick", R"({"party_no":1,"force_update_flag":false})"), Ok)
      << "that party has no members";

  const Json rivals = Ask("game/forgingPracticeRivalPick", rivalPick)["rival_list"];
  ASSERT_EQ(rivals.Items().size(), 6);
  EXPECT_EQ(Ask("game/forgingPracticeRivalPick", rivalPick)["rival_list"].Write(), rivals.Write());
  Arrange([&](Call& call) {
    const auto environment = Forging::Environment::Read(stage["stage"]);
    EXPECT_EQ(FighterInRow(call, 1).score, 4500) << "which counts for its power";
    // The player's team is rated by the same function and in the same environment as the rivals,
    // otherwise the two averages couldn't be compared.
    const int own =
        Points::Calculate(CheckedTeam(call, Everybody(), Forging::PositionsIn({})), environment, RatingTables(call))
            .Average();
    for (const Json& rival : rivals.Items()) {
      const int power = Points::Calculate(Forging::Rival::Read(rival).team, environment, RatingTables(call)).Average();
      // Multiplying before dividing keeps the whole-number bounds close: an own power of 1234
      // gives 863 and 1727, and a rival must lie strictly between them.
      EXPECT_GT(power, own * 7 / 10) << rival["user"].Write();
      EXPECT_LT(power, own * 14 / 10) << rival["user"].Write();
    }
  });

  Ask("game/forgingLimitedStagePick", R"({"campaign_id":1,"stage_id":2})");
  NineSlots others = Everybody();
  // The same nine characters remain, with rows 1 and 2 in each other's slots. This makes a
  // different party without changing who is in it.
  std::swap(others.rows[0][0], others.rows[0][1]);
  Ask("game/forgingLimitedRivalPick", Limited(1, 2, others));
  EXPECT_EQ(Ask("game/forgingPracticeRivalPick", rivalPick)["rival_list"].Write(), rivals.Write())
      << "a limited stage has rivals of its own";

  EXPECT_NE(
      StatusOf("game/forgingPracticeStart", R"({"rival_no":9,"party_no":2,"forging_practice_tutorial_flag":false})"),
      Ok);
  // Party 3 is complete and valid, so only the link between the rivals and party 2 can be the
  // reason for the refusal.
  Ask("game/forgingPracticePartyUpdate", Update(3, others));
  EXPECT_NE(
      StatusOf("game/forgingPracticeStart", R"({"rival_no":1,"party_no":3,"forging_practice_tutorial_flag":false})"),
      Ok)
      << "they were drawn for another party";
  EXPECT_EQ(Mp(), 20) << "what is refused costs nothing";
  Ask("game/forgingPracticeStart", practiceStart);
  EXPECT_EQ(Mp(), 19);
  EXPECT_EQ(User()["forging_data"].Int("practice_play_count"), 1);
  // The battle has used up the stage, so the rival pick fails again as it did before the first
  // stage was picked.
  EXPECT_NE(StatusOf("game/forgingPracticeRivalPick", rivalPick), Ok) << "the next one takes a new stage";
}

TEST_F(TrainingGroundServer, OnlyVictoriesBringTheDaysBonus) {
  Ask("game/forgingPracticePartyUpdate", Update(2, Everybody()));
  // With parameters of 1 the battle should be lost and bring 0, with 9000 it should be won and
  // bring 10.
  for (const auto& [strength, bonus] : {std::pair(1, 0), std::pair(9000, 10)}) {
    Ask("game/forgingPracticeStagePick");
    Ask("game/forgingPracticeRivalPick", rivalPick);
    // The strength changes only after the rivals have been drawn, so the draw can't adapt to it.
    // The wins are set back to 4 in both rounds, which makes a victory the fifth.
    Arrange([&](Call& call) {
      call.Edit("battle_habit/wins", 4);  // the fifth of a day is the last with a bonus
      for (Character& one : call.State<Characters>().owned) one.basic_params.assign(5, strength);
    });
    const Json reply = Ask("game/forgingPracticeStart", practiceStart);
    EXPECT_EQ(reply["battle_log"].Int("final_result") == 1, bonus > 0);
    EXPECT_EQ(reply["sage_league"].Int("win_count_bonus_point"), bonus);
  }
}

TEST_F(TrainingGroundServer, ABattleWhoseReplyIsLostIsFoughtOnce) {
  Ask("game/forgingPracticePartyUpdate", Update(2, Everybody()));
  Ask("game/forgingPracticeStagePick");
  Ask("game/forgingPracticeRivalPick", rivalPick);
  // The first start is carried out but its answer gets lost, and the client then repeats the same
  // request. It must get the battle's log although the stage is used up, and pay once: 20 - 1 =
  // 19, not 18.
  server->AnswerBadly({.path = "game/forgingPracticeStart", .isLost = true});
  Try("game/forgingPracticeStart", practiceStart);
  EXPECT_EQ(Ask("game/forgingPracticeStart", practiceStart)["battle_log"].Has("final_result"), true);
  EXPECT_EQ(Mp(), 19);
}

TEST_F(TrainingGroundServer, BattlesCountForTheTasksOfTheirSkillsAndMembers) {
  Ask("game/forgingPracticePartyUpdate", Update(2, Everybody()));
  Ask("game/forgingPracticeStagePick");
  Ask("game/forgingPracticeRivalPick", rivalPick);
  Ask("game/forgingPracticeStart", practiceStart);
  Arrange([](Call& call) {
    auto& counts = call.State<TitleTallies>().counts;
    EXPECT_GT(counts[IraiType::ForgingSkillMainOnly], 0);
    // Every skill counts twice, once in the general tally and once in that of its kind, so the
    // general one is the sum of the two kinds.
    EXPECT_EQ(counts[IraiType::ForgingSkill],
              counts[IraiType::ForgingSkillMainOnly] + counts[IraiType::ForgingSkillLeaderOnly]);
    EXPECT_EQ(counts[IraiType::ForgineMissionCharacterPlay], 9);
    // The scores of all nine members are added up, 9 * 4500 = 40500.
    EXPECT_EQ(counts[IraiType::ForgingScorePlay], 9 * 4500);
  });
}

TEST_F(TrainingGroundServer, TheTutorialBattleIsFreeAndAlwaysWon) {
  // The request names party -1 and a rival although no party was filled and no rivals were picked,
  // which an ordinary battle would need.
  constexpr auto start = R"({"rival_no":2,"party_no":-1,"forging_practice_tutorial_flag":true})";
  Ask("game/forgingPracticeStagePick");
  EXPECT_NE(StatusOf("game/forgingPracticeStart", start), Ok) << "it is over";
  // At 10 the tutorial battle is due, and the victory moves it on to 50. With no points left, a
  // battle that cost any couldn't start.
  Arrange([](Call& call) {
    call.State<Tutorials>().forging = 10;
    call.State<Params>().mp.points = 0;
  });
  EXPECT_EQ(Ask("game/forgingPracticeStart", start)["battle_log"].Int("final_result"), 1);
  EXPECT_EQ(State<Tutorials>().forging, 50);
}

TEST_F(TrainingGroundServer, AClearedTrialOpensTheNext) {
  // Asks for a new home reply each time. A stage that isn't listed counts as closed too.
  const auto isOpen = [this](int id) {
    const Json home = Home();
    for (const Json& stage : home["forging_trial_stages"].Items())
      if (stage.Int("trial_stage_id") == id) return stage.Bool("open_flag");
    return false;
  };
  EXPECT_NE(ClearTrial(3), Ok) << "the second level of the first country";
  EXPECT_FALSE(isOpen(3));
  EXPECT_NE(
      StatusOf("game/forgingTrialStart", Json::Object({{"stage_id", 4}, {"trial_party", Everybody().Write()}}).Write()),
      Ok)
      << "it has one position";
  // Measured after the refused starts, so the difference belongs to the cleared trial alone.
  const int mp = Mp();
  EXPECT_EQ(ClearTrial(4), Ok);
  EXPECT_EQ(Mp(), mp - 1);
  EXPECT_TRUE(isOpen(3));
}

TEST_F(TrainingGroundServer, PartiesThatBreakAConstraintAreRefused) {
  Arrange([](Call& call) {
    // With these cleared, stage 15 is open and only its parameter rule can refuse the party. The
    // values 149 and 150 lie on both sides of the limit, which itself is enough.
    for (const int id : {4, 8, 12, 16, 20}) call.State<Ground>().clearedTrials.insert(id);  // the first levels
    for (Character& one : call.State<Characters>().owned) one.basic_params[1] = 149;
  });
  EXPECT_NE(ClearTrial(15), Ok) << "it asks for 150 in the second parameter";
  Arrange([](Call& call) {
    for (Character& one : call.State<Characters>().owned) one.basic_params[1] = 150;
  });
  EXPECT_EQ(ClearTrial(15), Ok);
}

TEST_F(TrainingGroundServer, LimitedStagesDrawTheirEnvironment) {
  const NineSlots skyOnly = Only({MissionCharaPosition::sky});
  EXPECT_NE(StatusOf("game/forgingLimitedStart", Limited(1, 1, skyOnly)), Ok) << "it hasn't been picked";
  Ask("game/forgingLimitedStagePick", R"({"campaign_id":1,"stage_id":1})");
  EXPECT_NE(StatusOf("game/forgingLimitedStart", Limited(1, 1, skyOnly, 1)), Ok) << "the computer is the rival";
  const int mp = Mp();
  Ask("game/forgingLimitedStart", Limited(1, 1, skyOnly));
  EXPECT_EQ(Mp(), mp - 1);

  // Only the first stage has been played by now, so the third stays closed.
  EXPECT_NE(StatusOf("game/forgingLimitedStagePick", R"({"campaign_id":1,"stage_id":3})"), Ok)
      << "it needs both others";
  // The debug info fixes the environment, so the weather can be compared with a known number.
  const Json picked = Ask("game/forgingLimitedStagePick",
                          R"({"campaign_id":1,"stage_id":2,"debug_stage_info":
                              {"country_id":3,"weather_id":4,"place_id":5,"forging_param_id":2}})");
  EXPECT_EQ(picked["stage"].Int("weather_id"), 4);
  const Json rivals = Ask("game/forgingLimitedRivalPick", Limited(1, 2, Everybody()));
  EXPECT_EQ(rivals["rival_list"].Items()[0]["mission_characters"].Items().size(), 9);
  Ask("game/forgingLimitedStart", Limited(1, 2, Everybody(), 1));
  const Json stages = Home()["forging_limited_stages"]["1"];
  EXPECT_TRUE(stages.Items()[1].Bool("play_flag"));
}

TEST_F(TrainingGroundServer, StrongerRivalsAreMarkedWhereALeagueRewardsThem) {
  Arrange([](Call& call) {
    const Forging::Team own = CheckedTeam(call, Everybody(), Forging::PositionsIn({}));
    // Draws rivals for the same team in either campaign. One marked rival is enough for the first,
    // while the second may not have any.
    const auto marks = [&](int campaign) {
      const auto rivals = DrawRivals(call, {.mode = Forging::Mode::limited, .campaign_id = campaign}, own);
      return std::ranges::any_of(rivals, [](const Json& rival) { return rival.Bool("higher_flag"); });
    };
    EXPECT_TRUE(marks(1));
    EXPECT_FALSE(marks(2)) << "it has no league";
  });
}

TEST_F(TrainingGroundServer, PracticeDropsWhatTheTopAnnouncesForTheCalendarsDay) {
  int country = 0;
  // No battle is started, so the stage and its country stay the same for three nights and only the
  // weekday can change the drop group. The clock is put at two in the morning each time, shortly
  // after the calendar's day has changed.
  for (int night = 0; night < 3; ++night, Pass(TimeSpan::FromDays(1))) {
    server->SetNow(server->Now().Date() + TimeSpan::FromHours(2));
    const Json picked = Ask("game/forgingPracticeStagePick");
    const int former = std::exchange(country, picked["stage"].Int("country_id"));
    if (night > 0) EXPECT_EQ(country, former) << "it is kept";
    Arrange([&](Call& call) {
      EXPECT_EQ(picked.Int("forging_drop_group_id"),
                call.Master<Forging::ForgingPracticeDropWeeklyTable>().GetDropGroup(Forging::DayOfWeek(call.now),
                                                                                    KuniType(country)));
    });
  }
}

TEST_F(TrainingGroundServer, CampaignsLeaveTheListWhenTheyEnd) {
  EXPECT_TRUE(Home()["forging_limited_stages"].Has("3"));
  Arrange([](Call& call) { GainEventPoints(call, 2, 60, 0); });
  Pass(TimeSpan::FromDays(10));
  // The reply is kept in a variable because the rank of the ended campaign comes only once, and a
  // second request would no longer have it.
  const Json home = Home();
  EXPECT_FALSE(home["forging_limited_stages"].Has("3"));
  EXPECT_EQ(home["user"]["last_event_league"].Items()[0].Int("rank"), 2);
  EXPECT_FALSE(User().Has("last_event_league")) << "it is announced once";
}

TEST_F(TrainingGroundServer, AWeeksRankBringsItsRewardOnMonday) {
  Arrange([](Call& call) {
    // A single gain of 90 + 20 = 110 points passes two ranks at once, so the first rewards of both
    // are due. The next point makes 111 and reaches nothing new.
    const Json gain = GainSagePoints(call, 90, 20);
    EXPECT_EQ(gain.Int("current_league_rank"), 2);
    EXPECT_EQ(gain["first_reward_group_ids"].Items().size(), 2) << "of both ranks";
    EXPECT_TRUE(GainSagePoints(call, 1, 0)["first_reward_group_ids"].Items().empty());
  });
  EXPECT_EQ(User()["sage_league"].Int("current_league_point"), 111);
  const size_t presents = State<PresentBox>().presents.size();
  Pass(TimeSpan::FromDays(5));  // Monday noon
  // Kept for several checks, since last_league_rank is missing from the next reply. The rank
  // starts again at 0, while the highest one stays.
  const Json league = User()["sage_league"];
  EXPECT_EQ(league.Int("last_league_rank"), 2);
  EXPECT_EQ(league.Int("current_league_rank"), 0);
  EXPECT_EQ(league.Int("highest_rank_ever"), 2);
  EXPECT_GT(State<PresentBox>().presents.size(), presents);
  EXPECT_FALSE(User()["sage_league"].Has("last_league_rank"));
  // The new week's 110 points reach the second rank again, but first rewards are given once and
  // not once a week.
  Arrange([](Call& call) {
    EXPECT_TRUE(GainSagePoints(call, 110, 0)["first_reward_group_ids"].Items().empty()) << "reached before";
  });
}

}  // namespace
