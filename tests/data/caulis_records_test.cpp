// The Caulis event's tables and records, and the rules that follow from them.
#include "data/caulis/caulis_rules.h"

#include "data/caulis/beast_tables.h"
#include "data/caulis/disaster_tables.h"
#include "data/caulis/drop_tables.h"
#include "data/caulis/event_tables.h"
#include "net/caulis_api.h"
#include "tests/data/data_test.h"

using namespace Manager;
using testing::ElementsAre;

namespace {

// Builds on DataTest with the constants that recovery needs. gtest makes a new fixture object for
// each test, so the table is built afresh after the base has been set up.
class CaulisRecordsTest : public DataTest {
 protected:
  // The first cell is the id and the last the value: 10 is the most interaction points that
  // recovery fills up to, and 20 the minutes that one point takes.
  const CaulisGlobalTable constants = TableOf<CaulisGlobalTable>(
      {{"8", "1", "", "10"}, {"9", "1", "", "20"}, {"10", "1", "", "60"}, {"11", "1", "", "5"}});
};

TEST_F(CaulisRecordsTest, SympathyLevelsFollowFromExperience) {
  // The third cell is the experience that leads to a level and the fourth the total at which it
  // begins; the fifth is the stage.
  const auto levels = TableOf<CaulisSympathyTable>({{"1", "1", "0", "0", "1", "5", "5", "5", "1"},
                                                    {"2", "1", "20", "20", "1", "5", "5", "5", "1"},
                                                    {"3", "1", "40", "60", "2", "5", "5", "5", "1"}});
  const std::pair<int, int> cases[] = {{0, 1}, {19, 1}, {20, 2}, {59, 2}, {60, 3}, {9999, 3}};
  for (const auto& [exp, level] : cases) EXPECT_EQ(levels.GetLevelToExp(exp), level) << exp;
  EXPECT_EQ(levels.GetExpToNextLevel(2), 40);
  // The last level has no next one, so the distance is INT_MAX and not 0, which would read as
  // reached. Level 2 above needs 60 - 20 = 40.
  EXPECT_EQ(levels.GetExpToNextLevel(3), INT_MAX);
  // Counted from the start of the level: 35 - 20.
  EXPECT_EQ(levels.GetCurrentExp(2, 35), 15);
  // Stage 2 first appears at level 3.
  EXPECT_EQ(levels.GetSympathyLevelAtFirstChangingSympathyStage(2), 3);
}

TEST_F(CaulisRecordsTest, BlessingsStopAtTheirHighestLevel) {
  // The fourth cell is the value and the last the level. 10,000 stands for one percent: 125000
  // shows as 12.5, 5000 as 0.5. Asking for level 9 gives the row of level 2, the highest there is.
  const auto blessings = TableOf<CaulisBeastBlessingBonusTable>(
      {{"1", "", "1", "100000", "1"}, {"1", "", "1", "125000", "2"}, {"3", "", "1", "5000", "1"}});
  using enum CaulisBeastBlessingType;
  EXPECT_EQ(blessings.GetInfo(JewelIncrease, 9).value, 125000);
  EXPECT_EQ(blessings.GetTypeExplanationText(JewelIncrease, 2).second, "試練の間での獲得ジュエルが\n12.5％アップ");
  EXPECT_EQ(blessings.GetTypeExplanationText(CaulisKeyReturn, 1).second,
            "試練の間クリア時に消費した\nカウリスの鍵を0.5%返却");
  // Type 4 has no row, and unlike a level that is too high, that throws.
  EXPECT_THROW(blessings.GetTypeExplanationText(CaulisBeastBlessingType(4), 1), std::out_of_range);
}

TEST_F(CaulisRecordsTest, TheBeastRecoversForAllTheTimeThatHasPassed) {
  const auto at = [&](int minutes) { return now + TimeSpan::FromMinutes(minutes); };
  CaulisEvent::BeastInteractionData beast{.interaction_point = 7, .satiety_degree = 2};
  // The first call adds no points; it sets the time of the next one, 20 minutes on.
  Recover(beast, now, constants);
  EXPECT_EQ(beast.interaction_point_next_recover_time, at(20));
  // Two points fell due, at 20 and 40 minutes, so 7 becomes 9. The next is due at 60, not at 45 +
  // 20: time already waited isn't lost.
  Recover(beast, at(45), constants);
  EXPECT_EQ(beast.interaction_point, 9);
  EXPECT_EQ(beast.interaction_point_next_recover_time, at(60));
  EXPECT_EQ(beast.satiety_degree, 2);
  Recover(beast, at(6000), constants);
  EXPECT_EQ(beast.interaction_point, 10);
  EXPECT_EQ(beast.satiety_degree, 0);
  // Once all is recovered, both times are cleared, so nothing stays due.
  EXPECT_FALSE(beast.interaction_point_next_recover_time || beast.common_command_next_recover_time);
  beast.interaction_point = 14;  // items go beyond
  // Recovery stops at 10 but doesn't pull a higher number down.
  Recover(beast, at(9000), constants);
  EXPECT_EQ(beast.interaction_point, 14);
}

TEST_F(CaulisRecordsTest, RoomsAreLockedByTheirDayAndByTheRoomBefore) {
  // The second argument is today's clears of this room, the third the clears of the room before
  // it. One clear of the two needed locks it by key, and three today use up the day.
  CaulisDungeonData::Info room{.key_dungeon = 1, .key_clear_count = 2, .clear_count_limit_per_day = 3};
  EXPECT_TRUE(LockOf(room, 0, 1).isByKey);
  EXPECT_TRUE(LockOf(room, 2, 2).IsOpen());
  // 3 allowed less 2 done.
  EXPECT_EQ(LockOf(room, 2, 2).remaining, 1);
  EXPECT_TRUE(LockOf(room, 3, 2).isByDay);
  // A limit of 0 means none, and without a key room nothing has to be cleared first.
  EXPECT_TRUE(LockOf({}, 99, 0).IsOpen());
}

TEST_F(CaulisRecordsTest, RatesOpenInTime) {
  // Rate 4 has 1 in its last cell and opens at the time passed as third argument; those with 0 are
  // open before it. The result doesn't follow the order of these rows.
  const auto rates =
      TableOf<CaulisDungeonKeyRateTable>({{"4", "1", "5", "1"}, {"2", "1", "2", "0"}, {"1", "1", "1", "0"}});
  const CaulisDungeonData::Info room{.key_rate_ids = {1, 2, 4}};
  const auto open = [&](DateTime time) {
    std::vector<int> ids;
    for (const auto& rate : OpenKeyRates(room, rates, now, time)) ids.push_back(rate.id);
    return ids;
  };
  EXPECT_THAT(open(now - TimeSpan::FromMinutes(1)), ElementsAre(1, 2));
  // The opening moment itself counts as open.
  EXPECT_THAT(open(now), ElementsAre(1, 2, 4));
}

TEST_F(CaulisRecordsTest, TheInfoReplyIsReadWhole) {
  // Some numbers arrive as texts, such as sympathy_level and char_hps_final, and are read all the
  // same. Members that are absent take defaults, as last_dungeon_id and prologue_id show below.
  CaulisInfoApi().SetResponse(Parse(R"({
    "caulis_common":{"sympathy_level":"3","sympathy_exp":70},
    "caulis_tasks":[{"task_id":1,"no":1,"status":0,"progress":0,"required_progress":3}],
    "explore_get_reward_count":{}, "transfer_dialog_flag":false,
    "beast_interaction_data":{"interaction_point":4,"interaction_point_next_recover_time":"2024-04-01 12:20:00",
                              "satiety_degree":0,"common_command_next_recover_time":null},
    "dungeon_data":{"total_clear_counts":{"1":4,"2":1},"clear_counts":{},"limited_special_items":{"7":[21]}},
    "dungeon_high_scores":{"1":{"date":"2024-04-01 10:00:00","battle_report":[],
      "final_battle_score":{"party_power":5,"skill_bonus_power":0,"damage_from_party":9,
                            "char_ids":[20],"char_hps_max":[5],"char_hps_final":["1"]}}}})"));
  CaulisInfo& info = *store.caulis_info;
  // The sum over all dungeons, 4 + 1.
  EXPECT_EQ(info.GetTotalClearCount(), 5);
  EXPECT_EQ(info.dungeon_data.last_dungeon_id, -1);
  EXPECT_EQ(info.GetHighScore(DungeonId(1)).finalBattleScore.damage_from_party, 9);
  EXPECT_FALSE(info.prologue_id);

  // The task already held is updated in place, from progress 0 to 2, and the unknown one is added.
  info.TaskUpdate(Parse(R"({"!taskCaulis":[{"task_id":1,"no":1,"status":0,"progress":2,"required_progress":3},
                                           {"task_id":2,"no":1,"status":2,"progress":1,"required_progress":1}]})"));
  EXPECT_EQ(info.caulis_tasks.size(), 2u);
  EXPECT_EQ(info.caulis_tasks.front().progress, 2);
}

TEST_F(CaulisRecordsTest, ARunsReportNamesOnlyWhatHappened) {
  using Room = CaulisDungeonProcessData::RoomDetail;
  Room start{.phase_id = 1, .space_no = 5, .quest_type = CaulisRoomType::start};
  Room battle{.phase_id = 2, .space_no = 4, .quest_type = CaulisRoomType::battle, .disaster_rank = 1};
  // The two treasures differ in the second flag and are counted apart, one as drop_n and one as
  // drop_r.
  battle.AddTreasureData(true, false);
  battle.AddTreasureData(true, true);
  CaulisDungeonReport report{.last_party_hps = {3, 0, 1}, .first_attack_counts = {0, 0, 0}};
  report.floorData[1] = CaulisDungeonProcessData::FloorData({start, battle});
  // A floor without rooms is left out of the text altogether.
  report.floorData[2] = {};
  // Compared as text, so the order of members counts too. A room leaves out what didn't happen:
  // the start has just its space and type. The members of the report itself are written even when
  // empty or 0.
  EXPECT_EQ(
      CaulisDungeonResult(report).GetDataToSend(),
      R"({"caulis_dungeon_result_data":{"1":{"1":{"space_no":5,"quest_type":1},)"
      R"("2":{"space_no":4,"quest_type":3,"drop_n":1,"drop_r":1,"disaster_rank":1,"treasure_type":1}}},)"
      R"("last_party_hps":[3,0,1],"first_attack_counts":[0,0,0],"beast_sympathy_skills":{},)"
      R"("final_battle_score":{"party_power":0,"skill_bonus_power":0,"damage_from_party":0},"battle_report":[]})");
}

}  // namespace
