/*
 * Checks the tables and records behind missions: characters and their growth, skills, stages,
 * disasters, rivals and battle results. The table tests fill a few rows with deliberate gaps or
 * duplicates and ask for values at the edges. The later tests parse replies, and the battle
 * results are followed into the store, where a finished battle changes the current disaster.
 * Server time decides what is released or open, so several tests set it themselves.
 */
#include "data/forging/forging_skill_tables.h"
#include "data/forging/forging_tables.h"
#include "data/mission/awakening_tables.h"
#include "data/mission/battle_results.h"
#include "data/mission/characteristic_table.h"
#include "data/mission/mission_character_table.h"
#include "data/mission/mission_select_info.h"
#include "data/mission/mission_skill_tables.h"
#include "data/mission/mission_stage_tables.h"
#include "data/player/player_main_info.h"
#include "data/player/rank_table.h"
#include "tests/data/data_test.h"
#include "tests/data/disaster.h"
#include "tests/data/sample_rows.h"

using namespace Manager;
using namespace Manager::HomeData;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

using MissionRecordsTest = DataTest;

// ---- awakened characters

TEST_F(MissionRecordsTest, AFormThatIsNotReleasedIsEmptyAndLogged) {
  // The start date goes into cell 21, past the end of the cells written out here.
  const auto form = [](int id, const char* start) {
    return RowWith(id, {"", "1", "", "3", "1", "2", "1", "1", "0", "0", "0", "1", "", "", "x", "", "", "", "0", ""},
                   {{21, start}});
  };
  const auto forms = TableOf<MissionCharacterTable>({form(22, "2024/4/2 4:00:00"), form(21, "2024/4/1 12:00:00")});
  const auto both = forms.GetInfos(std::array{MissionCharaId(22), MissionCharaId(21)});
  // The list keeps one entry for each id asked for. Form 22 starts a day later, so its place holds
  // an empty record with id 0, and the list lookup stays silent.
  EXPECT_THAT(Numbers(std::vector{both[0].id, both[1].id}), ElementsAre(0, 21));
  EXPECT_EQ(forms.GetCardDatabyCharaId(CharaId(3)).size(), 1u);
  EXPECT_THAT(log, IsEmpty());
  // Asking for the same form on its own gives the empty record too, but it also writes a log line
  // with both times.
  EXPECT_EQ(forms.GetInfo(MissionCharaId(22)).id, MissionCharaId::none);
  EXPECT_THAT(log, ElementsAre("サーバー時間: 04/01/2024 12:00:00, キャラIDが有効な時間04/02/2024 04:00:00〜"));
}

TEST_F(MissionRecordsTest, EachKindOfGrowthHasItsOwnPrices) {
  Z8MasterData::Sheet rows;
  for (int kind = 1; kind <= 6; ++kind) rows.push_back({"", std::to_string(kind), "4", "2", std::to_string(10 * kind)});
  // A second price for kind 3 at the same rarity and step. The first row has to win, so 30 is
  // expected and not 99.
  rows.push_back({"", "3", "4", "2", "99"});
  const auto prices = TableOf<MissionCharacterNeedPointTable>(rows);
  // Lists the getters in the order of the kinds 1 to 6, so that each result shows which kind its
  // getter reads.
  const auto all = [&](Rarity rarity, int step) {
    return std::array{prices.GetDisasterMemberSkillNeedPoint(rarity, step),
                      prices.GetDisasterLeaderSkillNeedPoint(rarity, step),
                      prices.GetParamNeedPoint(rarity, step),
                      prices.GetPositionNeedPoint(rarity, step),
                      prices.GetForgingMemberSkillNeedPoint(rarity, step),
                      prices.GetForgingLeaderSkillNeedPoint(rarity, step)};
  };
  EXPECT_THAT(all(Rarity::ssr, 2), ElementsAre(10, 20, 30, 40, 50, 60));
  // Without a row the price is too high to pay instead of 0. The first getter uses 99999 and the
  // other five 999999, so a caller cannot test for one common value.
  EXPECT_THAT(all(Rarity::r, 4), ElementsAre(99999, 999999, 999999, 999999, 999999, 999999));
}

TEST_F(MissionRecordsTest, TradesPayByTheFirstRowThatMatches) {
  const auto barter = TableOf<MissionCharacterBarterTable>({{"", "1", "6", "0", "999", "61"},
                                                            {"", "1", "6", "999", "1999", "62"},
                                                            {"", "1", "4", "2", "1", "41"},
                                                            {"", "1", "4", "2", "2", "42"},
                                                            {"", "1", "5", "4", "3", "51"},
                                                            {"", "1", "5", "3", "4", "52"},
                                                            {"", "1", "1", "3", "7", "11"}});
  // The three parameters are added up. 400 + 500 + 99 is 999, which lies in both ranges, and the
  // first row wins with 61. A sum of 1000 gives 62, and 2000 is past the last range and gives 0.
  for (const auto [last, group] : {std::pair(99, 61), {100, 62}, {1100, 0}})
    EXPECT_EQ(int(barter.GetParameterReward(std::array{400, 500, last})), group) << last;
  EXPECT_EQ(int(barter.GetPositionReward(2, MissionCharaPosition::land)), 42);
  EXPECT_EQ(int(barter.GetRarityReward(Rarity::sr)), 11);
  EXPECT_EQ(int(barter.GetMedalReward(MedalId(3))), 0);
  // Cell 5 of the characteristic is compared with the first key of the row and cell 4 with the
  // second. The row for 51 has the same numbers the other way round and would betray a swap.
  Fill(store.characteristic_table, {CharacteristicRow(8, {{4, "4"}, {5, "3"}})});
  EXPECT_EQ(int(barter.GetTokuseiReward(CharacteristicId(8))), 52);
}

TEST_F(MissionRecordsTest, ADescriptionShowsTheEffectsOfItsLevel) {
  const auto effect = [](const char* level, const char* value) {
    return Z8MasterData::Row{"", "1", "7", level, "30", "", "", "", value, "", "", "", "", "", "", "", "", "2"};
  };
  // Level 1 has two effects, level 2 has one and level 3 has none. "#1" and "#2" are filled by the
  // effects of a level in row order.
  Fill(store.mission_skill_effect_table, {effect("1", "10.5"), effect("2", "20"), effect("1", "5")});
  Z8MasterData::Sheet rows;
  for (const char* level : {"1", "3", "2"}) rows.push_back({"7", "1", level, "", "#1 #2 #X #M", "0", ""});
  const auto skills = TableOf<StorySelectData::MissionSkillTable>(rows);
  const MissionSkillId id{7};
  EXPECT_EQ(skills.GetSkillinfoByLevel(id, 1).description, "10.5 5 30 2");
  // Level 2 has no second effect, so "#2" stays in the text as it is.
  EXPECT_EQ(skills.GetSkillinfoByLevel(id, 2).description, "20 #2 30 2");
  EXPECT_EQ(skills.GetSkillinfoByLevel(id, 3).description, "10.5 5 30 2") << "those of the first level";
  // Level 4 has no skill row of its own, and its text comes back with the marks unfilled.
  EXPECT_EQ(skills.GetSkillinfoByLevel(id, 4).description, "#1 #2 #X #M");
  // The effect table itself finds nothing for level 3, so falling back to the first level is the
  // work of the skill table.
  EXPECT_EQ(store.mission_skill_effect_table->GetSkillInfoByLevel(id, 3).level, 0);
  EXPECT_EQ(skills.GetMaxLevel(id), 3);
}

// ---- the training ground

TEST_F(MissionRecordsTest, ForgingSkillsScaleTheirNumbers) {
  Fill(store.forging_leader_skill_effect_table,
       {{"1", "1", "1", "40", "2500"}, {"1", "2", "1", "45", "3000"}, {"1", "3", "1", "50", "5"}});
  // MaxValue of -1 fills "#3", and "#2" appears twice to show that each occurrence is replaced.
  const auto leader = [](int type, int level) {
    return ForgingLeaderSkillTable::Info{
        .SkillId = ForgingSkillId(1), .SkillType = type, .MaxValue = -1, .Description = "#1 #2 #3 #2"}
        .GetLeaderSkillDescription(level);
  };
  // For type 3 the value is divided by 1000, and a fraction is shown as the whole numbers around
  // it: 2500 is 2.5 and becomes "2~3", while 3000 is exactly "3".
  EXPECT_EQ(leader(3, 1), "40 2~3 -1 2~3");
  EXPECT_EQ(leader(3, 2), "45 3 -1 3");
  // Type 1 divides by 10 instead, so the same 3000 reads 300 and a 5 reads 0.5.
  EXPECT_EQ(leader(1, 2), "45 300 -1 300");
  EXPECT_EQ(leader(1, 3), "50 0.5 -1 0.5");
  EXPECT_EQ(leader(1, 4), "");

  Fill(store.forging_member_skill_effect_table, {{"2", "1", "1", "35", "3", "15", "20"}});
  const auto members =
      TableOf<ForgingMemberSkillTable>({{"2", "1", "2", "x", "0", "", "", "", "1250", "0", "0", "#1 #2 #3 #4 #5"}});
  // "#2" is 15 divided by 10, "#4" is 20 divided by 10, and "#5" is 1250 from the skill's own row
  // divided by 1000. The 35 and the 3 are shown unscaled.
  EXPECT_EQ(members.GetInfo(2)->GetMemberSkillDescription(1), "35 1.5 3 2 1.25");
  EXPECT_EQ(members.GetInfo(2)->BuffTarget, std::nullopt);
}

TEST_F(MissionRecordsTest, AValueEarnsTheLastRankWhoseMinimumItReaches) {
  const auto ranks =
      TableOf<Forging::MissionCharacterPowerRankTable>({{"2", "1", "100"}, {"3", "0", "200"}, {"4", "1", "300"}});
  // Below the lowest minimum the rank is 1, though no row names it. Rank 3 has 0 in its second
  // cell and is passed over, so 299 still earns 2.
  for (const auto [power, rank] : {std::pair(99, 1), {100, 2}, {299, 2}, {300, 4}})
    EXPECT_EQ(int(ranks.GetPowerRank(power)), rank) << power;
}

// ---- stages

TEST_F(MissionRecordsTest, AStageTellsHowLongItStaysOpen) {
  // A row holds the weekdays, joined by "#" with 0 for Sunday, then an opening and a closing hour.
  // Without a closing hour the day lasts until 4:00 the next morning. The date in row 2 has no
  // effect, and its 18:00 applies to each open day.
  Fill(store.mission_stage_open_day, {{"1", "1", "6#0", "", ""},
                                      {"2", "1", "6", "", "2020/1/1 18:00:00"},
                                      {"3", "1", "0#1#2#3#4#5#6", "", ""},
                                      {"4", "1", "6", "", ""},
                                      {"5", "1", "6", "12:00", "14:30:00"},
                                      {"6", "1", "6", "", "0:00:00"}});
  const auto saturday = [](int hour, int minute = 0) { return DateTime(2024, 4, 6, hour, minute); };
  struct Case {
    DateTime now, end;
    std::vector<int> days;
    const char* left;
  };
  // The text keeps the largest unit: whole days, or else hours with minutes, or minutes alone. In
  // the second case Saturday and Sunday are both open, so from 10:00 it is 42 hours until Monday
  // at 4:00, shown as one day. Where a stage also has an end of its own, the earlier moment
  // counts, as in the 10 minutes until 17:40.
  const Case cases[] = {
      {saturday(10), saturday(15).AddDays(2), {}, "2日"},
      {saturday(10), {}, {1}, "1日"},
      {saturday(2), {}, {1}, "2時間0分"},  // Friday, by the game's days
      {saturday(10), saturday(12, 5), {1}, "2時間5分"},
      {saturday(17, 30), {}, {2}, "30分"},
      {saturday(17, 30), saturday(17, 40), {2}, "10分"},
      {saturday(18), {}, {2}, "0分"},
      {saturday(19), {}, {2, 4}, "9時間0分"},
      {saturday(4), {}, {3}, "7日"},
      {saturday(13), {}, {5}, "1時間30分"},
      {saturday(13), {}, {6}, "11時間0分"},  // until midnight
      {saturday(2), {}, {2}, "0分"},         // it closed on Friday evening
  };
  for (const Case& one : cases) {
    store.SetServerTime(one.now);
    EXPECT_EQ(MissionStageTableP::GetTimeText({.end = one.end, .openDayIds = one.days}),
              fmt::format("残り　<color=#ff1568>{}</color>", one.left));
  }
}

TEST_F(MissionRecordsTest, AStagesWeekdayLastsUntilFourInTheMorning) {
  Fill(store.mission_stage_open_day, {{"1", "1", "1", "", ""}});
  const auto stages =
      TableOf<MissionStageTableP>({RowWith(5, {"", "1", "", "2", "1"}, {{9, ""}, {10, ""}, {13, "1"}})});
  // 2 April 2024 is a Tuesday and the stage opens on Mondays. At 3:59 it is still Monday for the
  // game, and one minute later it is not.
  store.SetServerTime(DateTime(2024, 4, 2, 3, 59));
  EXPECT_TRUE(stages.IsDayOfWeekSpecialStage(MissionStageId(5)));
  store.SetServerTime(DateTime(2024, 4, 2, 4));
  EXPECT_FALSE(stages.IsDayOfWeekSpecialStage(MissionStageId(5)));
}

TEST_F(MissionRecordsTest, AStagePicksItsBackgroundAndBestCharacteristic) {
  MissionStagePickInfo stage(Parse(R"({"weather":1,"place":7,"hint_id":2,"characteristic":[
    {"characteristic_id":7,"param":1,"score":50},{"characteristic_id":3,"param":1,"score":50},
    {"characteristic_id":2,"param":1,"score":20},{"characteristic_id":9,"param":1,"score":80}]})"));
  Fill(store.characteristic_table, {CharacteristicRow(9, {{4, "6"}})});
  // Characteristic 9 has the best score, 80, but is passed over, its row having 6 in cell 4. Of 7
  // and 3, which share 50, the answer is 3. An empty list gives -1.
  EXPECT_EQ(int(stage.GetHighScoreCharacteristic(stage.evaluationCharacteristics)), 3);
  EXPECT_EQ(int(stage.GetHighScoreCharacteristic({})), -1);
  EXPECT_EQ(stage.GetBGName(), "lake_bg_4");
  // A place of -1 and a weather of 10 still have to give the name of a background.
  stage.place = -1;
  stage.weather = 10;
  EXPECT_EQ(stage.GetBGName(), "church_bg_1");
}

// ---- disasters and rivals

TEST_F(MissionRecordsTest, ANewDisasterReplacesTheLastAndIsOverAtItsEnd) {
  MissionSelectInfo info(Json::Object({{"disaster", Disaster(5, 900)}}));
  EXPECT_EQ(info.GetActiveTrainingAutoYakusai(), nullptr) << "it is of no chain";
  const Json chained = Disaster(6, 900).Set("disaster_current_index", 1).Set("disaster_total_count", 3);
  // The call returns a text that is not empty when a disaster was taken in. A null under the key
  // returns an empty one and leaves disaster 6 where it was.
  EXPECT_NE(info.AddEventYakusai(Json::Object({{"next", chained}}), "next"), "");
  EXPECT_EQ(info.AddEventYakusai(Parse(R"({"next":null})"), "next"), "");
  // One event disaster is held at a time, so 5 is gone once 6 has arrived.
  EXPECT_EQ(info.GetAppearYakusai(5), "none");
  EXPECT_EQ(info.GetAppearYakusai(6), "event");
  ASSERT_NE(info.GetActiveTrainingAutoYakusai(), nullptr);

  const YakusaiInfo& disaster = info.GetSingleYakusai();
  EXPECT_EQ(disaster.name + disaster.name_br, "霧の巨人霧の\n巨人");
  EXPECT_EQ(disaster.pos, MissionCharaPosition::sky);
  // The current disaster counts as remaining: the first of three leaves 3.
  EXPECT_EQ(disaster.GetRemainDisasterCount(), 3);
  // The end belongs to the time after: at that very moment the event is no longer running,
  // although the record is still held.
  store.SetServerTime(disaster.end_time);
  EXPECT_FALSE(info.HaveYakusaiEventCurrentTime());
  EXPECT_TRUE(info.HaveYakusai());
}

TEST_F(MissionRecordsTest, ARivalsCharactersStandInTheOrderOfTheirParty) {
  Fill(store.rank_table, {{"", "1", "10", "0"}, {"", "2", "20", "10"}});
  // The row id and the character id differ by a factor of ten, so mixing them up would show in the
  // results.
  const auto chara = [](int row, std::vector<int> parameters) {
    return MyMiniInfo::FillDefaults(Parse(R"({"disaster_leader_skill_lv":1,"disaster_member_skill_lv":1,"score":1,
      "forging_leader_skill_lv":1,"forging_member_skill_lv":1,"skill_lv_max":5,"acquired_medal_ids":[]})"))
        .Set("row_id", row)
        .Set("mission_char_id", 10 * row)
        .Set("basic_params", parameters);
  };
  // The party names its members by row id. The -1 marks an empty place, and 99 has no character
  // and must do no harm.
  const Json rival =
      Parse(R"({"no":4,"user":{"rank_exp":15,"player_name":"灯台","title_id":3},
    "party":{"party_no":1,"leader_char_id":8,"sky":[-1,7,99],"land":[-1,-1,-1],"marine":[-1,-1,-1]}})")
          .Set("mission_characters", Json::ItemList{chara(7, {10, 20, 5, 5, 0}), chara(8, {0, 10, 25, 0, 0})});
  MissionSelectInfo info;
  info.SetRivalInfo(Json::Object({{"rival_list", Json::ItemList{rival}}}));
  // Leader 8 is a row id and leads to character 80. The experience of 15 is past the 10 at which
  // rank 2 begins.
  EXPECT_EQ(int(info.GetSingleRival(4).chara_id), 80);
  EXPECT_EQ(info.GetSingleRival(4).rank, 2);
  // Characters 7 and 8 together have 10, 30, 30, 5 and 0. The second and third are equal, and the
  // earlier one is taken.
  EXPECT_EQ(info.GetSingleRival(4).chara_power, MissionRivalPower::akarusa) << "the first of equals";
  // Character 7 adds 40 and the leader 35. A rival number that is not in the list gives 0.
  EXPECT_EQ(info.GetRivalPartyAllParam(4), 75);
  EXPECT_EQ(info.GetRivalPartyAllParam(5), 0);
}

// ---- results

TEST_F(MissionRecordsTest, AMissionsResultForgivesWhatIsOptional) {
  store.main_info->rank_exp = 130;
  Json reply = Parse(R"({"self_params_total":[1,2,3,4],"rival_params_total":[4,5,6],"position_judge_result":[1,0,1],
    "final_judge_result":1,"get_mp":2,"position_scores":[9],"final_score":70,"bonus_exp_rate":"0",
    "effect_log":[{"source_type":4,"source_id":null,"target_value_type":2,"target_value_delta":"abc",
                   "target_param_delta":[[1,2],[3]],"target_skill_prob_delta":["0.5",2]}]})");
  // The experience before the battle is passed in as 100, while the one after it is read from the
  // store, where it is 130.
  const auto result = MissionResultInfo(reply, 100, 2, 3).GetResult();
  EXPECT_EQ(result.next_exp - result.last_exp, 30);
  // A list that is too long is cut to three values. One that is too short is an error, as the last
  // check shows.
  EXPECT_THAT(result.self_params_total, ElementsAre(1, 2, 3));
  EXPECT_EQ(result.bonus_exp_rate, std::nullopt);
  ASSERT_EQ(result.effect_log.size(), 1u);
  // Inside the effect log a null id becomes -1 and a text that is no number becomes 0, while "0.5"
  // is read as a number.
  EXPECT_EQ(result.effect_log[0].source_id, -1);
  EXPECT_EQ(result.effect_log[0].target_value_delta, 0);
  EXPECT_THAT(result.effect_log[0].target_skill_prob_delta, ElementsAre(0.5f, 2));
  EXPECT_THROW(MissionResultInfo(reply.Set("rival_params_total", std::vector{4, 5}), 0, 0, 0), JsonError);
}

TEST_F(MissionRecordsTest, ALostBattleLeavesTheDisasterAndPaysNothing) {
  const Json reply = Parse(R"({"self_params_total":800,"final_judge_result":0,"get_mp":5,"bonus_exp_rate":2,
                               "forging_sage_league":{"base_point":9}})")
                         .Set("current_disaster", Disaster(5, 100));
  // The reply does contain points and a bonus rate, but with a final judgement of 0 they must not
  // reach the result.
  const auto result = YakusaiResultInfo(reply, 0, 1, 0, YakusaiInfo(Disaster(5, 900))).GetResult();
  EXPECT_EQ(result.get_mp + result.base_point, 0);
  EXPECT_EQ(result.bonus_exp_rate, std::nullopt);
  EXPECT_EQ(result.end_yakusai.actual_hp, 100);
  EXPECT_FALSE(result.next_yakusai.Exist());
  // The hit points left over are also written to the store, so the next battle starts from 100 and
  // not from 900.
  EXPECT_EQ(store.mission_select_info->GetSingleYakusai().actual_hp, 100);
}

TEST_F(MissionRecordsTest, AWonBattleMayBringTheNextDisaster) {
  MissionSelectInfo& known = *store.mission_select_info;
  // The store has to know disaster 5 beforehand, because it is passed on below as the one being
  // fought.
  known.AddEventYakusai(Json::Object({{"disaster", Disaster(5, 900)}}), "disaster");
  const Json reply = Parse(R"({"self_params_total":800,"final_judge_result":1,"get_event_pt":40,"get_mp":5,
    "special_bonus_event_pt":4,"final_score":70,"is_last_reward_just_taken":true,"drop_items":[{"type":1,"id":17,"count":3}],
    "forging_sage_league":{"before_league_rank":1,"before_league_point":2,"current_league_rank":3,"current_league_point":4,
      "next_league_point":5,"base_point":6,"consecutive_win_bonus_point":7,"win_count_bonus_point":8,
      "disaster_score_bonus_point":9,"campaign_bonus_rate":"1.2","first_reward_group_ids":[]}})")
                         .Set("next_disaster", Disaster(6, 900));
  // The argument comes from the same store that this result overwrites with disaster 6. The result
  // still has to report 5 with its 900 hit points as the start, so the old record must be taken
  // over before the new one is written.
  const auto result = YakusaiResultInfo(reply, 0, 1, 0, known.GetSingleYakusai()).GetResult();
  EXPECT_EQ(std::pair(result.start_yakusai.id, result.start_yakusai.actual_hp), std::pair(5, 900));
  // The reply says nothing about the beaten disaster, so its end is the starting record with 0 hit
  // points.
  EXPECT_EQ(std::pair(result.end_yakusai.id, result.end_yakusai.actual_hp), std::pair(5, 0));
  EXPECT_EQ(result.next_yakusai.id, 6);
  EXPECT_EQ(known.GetSingleYakusai().id, 6);
  EXPECT_EQ(result.campaign_bonus_rate, 1.2f);
  EXPECT_THAT(result.drop_items, ElementsAre(RewardInfo{RewardType::item, 17, 3}));
}

}  // namespace
