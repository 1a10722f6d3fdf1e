/*
 * Tests growth, farewells, parties and medals of the awakened characters. The fixture gives the
 * player four characters of one form, growth points and two passion fruits, and copies the prices
 * that the tests reckon with. The tests send requests, mostly built from defaults with a few
 * changes, and compare the stored characters and items with what the tables say. Where a request
 * is refused, the state that it would have changed is checked to be as before in several of them.
 */
#include "cards/awakened/farewell/farewell_rewards.h"
#include "data/mission/awakening_tables.h"
#include "data/mission/characteristic_table.h"
#include "server/awakened/characters.h"
#include "server/items/rewards.h"
#include "tests/server/server_test.h"

namespace {

using namespace Server;

class AwakenedServer : public ServerTest {
 protected:
  static constexpr ItemID points = ItemIds::growthPoint, passionFruit{401};
  static constexpr MissionCharaId ssr{10};

  AwakenedServer() {
    Arrange([this](Call& call) {
      // The requests name these four by row, 1 to 4 in the order they are added; owned[0] is row
      // 1.
      for (int i = 0; i < 4; ++i) AddCharacter(call, {.mission_char_id = ssr, .acquired_medal_ids = {1, 4}});
      call.State<Items>().counts[points] = 9000;
      call.State<Items>().counts[passionFruit] = 2;
      prices = call.Master<MissionCharacterNeedPointTable>();
      form = call.Master<MissionCharacterTable>(ssr);
      lesson = call.Master<MissionCharacterCharacteristicTable>().GetInfoList(ssr).front();
    });
  }

  // Starts from a growth of row 1 that spends nothing and lets the given members replace the
  // defaults, so a test can also name row 2.
  static std::string Growth(std::string_view members) {
    Json body = Json::Object({{"row_id", 1},
                              {"params_mp", std::vector<int>(5)},
                              {"forging_leader_skill_mp", 0},
                              {"disaster_leader_skill_mp", 0},
                              {"forging_member_skill_mp", 0},
                              {"disaster_member_skill_mp", 0}});
    const Json changes = Json::Parse(fmt::format("{{{}}}", members)).value();
    for (const auto& [name, value] : changes.Members()) body.Set(name, value);
    return body.Write();
  }
  // Edits party 2. A slot of -1 is empty; only the named position gets the members, and the other
  // two stay empty.
  static std::string Party(int leader, std::string_view position = "sky", std::vector<int> members = {-1, -1, -1}) {
    const std::vector<int> nobody(3, -1);
    Json party = Json::Object({{"party_no", 2},
                               {"name", "隊"},
                               {"leader_char_id", leader},
                               {"sky", nobody},
                               {"land", nobody},
                               {"marine", nobody}});
    party.Set(position, members);
    return Json::Object({{"disaster_parties", Json::ItemList{party}}}).Write();
  }
  // Indexed by the position's number, 1 to 3; number 0 has no name.
  static std::string_view NameOf(MissionCharaPosition position) {
    return std::array{"", "sky", "land", "marine"}[int(position)];
  }

  MissionCharacterNeedPointTable prices;
  MissionCharacterTable::Info form;
  MissionCharacterCharacteristicTable::Info lesson;
};

TEST_F(AwakenedServer, GrowthRaisesLimitsFirstAndChargesItsSum) {
  // 120 steps take the first value from 100 to 220, past its limit of 200. One fruit lifts that
  // limit by 20, so the request holds only if limits go up before the points are spent.
  const int steps = 120 * prices.GetParamNeedPoint(form.rarity, 1),
            position = prices.GetPositionNeedPoint(form.rarity, 3);
  // Going from level 1 to 3 costs the prices of levels 2 and 3 together.
  const int levels =
      prices.GetDisasterMemberSkillNeedPoint(form.rarity, 2) + prices.GetDisasterMemberSkillNeedPoint(form.rarity, 3);
  const Json reply = Ask(
      "game/missionCharacterGrow",
      Growth(fmt::format(R"("params_mp":[{},0,0,0,0],"params_max_up_item":[1,0,0,0,0],"disaster_member_skill_mp":{},)"
                         R"("position_mp":[0,{}],"characteristics_mp":{{"{}":{}}})",
                         steps, levels, position, int(lesson.tokusei_id), lesson.need_point)));

  const Character grown = State<Characters>().owned[0];
  EXPECT_EQ(reply["mission_character"].Write(), ToJson(grown).Write());
  EXPECT_EQ(grown.basic_params, (std::vector{220, 100, 100, 100, 100}));
  EXPECT_EQ(grown.basic_params_max, (std::vector{220, 200, 200, 200, 200}));
  EXPECT_EQ(grown.basic_params_max_up[0], 1);
  EXPECT_EQ(std::pair(grown.disaster_member_skill_lv, grown.forging_member_skill_lv), std::pair(3, 1));
  // The two places of position_mp stand for the second and third positions, as the first is open
  // without points. Paying only the last leaves the second closed.
  EXPECT_EQ(grown.acquired_positions, (std::vector{true, false, true}));
  EXPECT_EQ(grown.position_grow_status, (std::vector{0, position}));
  EXPECT_EQ(grown.acquired_characteristics, std::vector{lesson.tokusei_id});
  EXPECT_EQ(grown.characteristics_grow_status.at(lesson.tokusei_id), lesson.need_point);
  // The four kinds of growth are charged in one sum; the limit costs a fruit and no points.
  EXPECT_EQ(State<Items>().Count(points), 9000 - steps - levels - position - lesson.need_point);
  EXPECT_EQ(State<Items>().Count(passionFruit), 1);
  Arrange([](Call& call) { call.State<Items>().counts[passionFruit] = 2; });
  // Raising the limit twice in one request takes two fruits, the whole stock.
  Ask("game/missionCharacterGrow", Growth(R"("row_id":2,"params_max_up_item":[2,0,0,0,0])"));
  EXPECT_EQ(State<Items>().Count(passionFruit), 0);
}

TEST_F(AwakenedServer, GrowthThatNoPlanGivesIsRefused) {
  const int price = prices.GetParamNeedPoint(form.rarity, 1);
  // In turn: nothing to grow; 101 steps from 100, one past the limit of 200; a negative share that
  // would bring the sum to 0; three fruits with two owned; single points for a skill and for a
  // position; 40 points for characteristic 31; and one value in a list of five.
  for (const std::string& members :
       {std::string(), fmt::format(R"("params_mp":[{},0,0,0,0])", 101 * price),
        fmt::format(R"("params_mp":[{},{},0,0,0])", price, -price), std::string(R"("params_max_up_item":[3,0,0,0,0])"),
        std::string(R"("forging_leader_skill_mp":1)"), std::string(R"("position_mp":[1,0])"),
        std::string(R"("characteristics_mp":{"31":40})"), std::string(R"("params_mp":[4])")})
    EXPECT_NE(StatusOf("game/missionCharacterGrow", Growth(members)), 0) << members;
  EXPECT_EQ(State<Items>().Count(points), 9000);
}

TEST_F(AwakenedServer, AFarewellPaysWhatTheConfirmationShows) {
  Items expected = State<Items>();
  // The Awakened functions work out the rewards from the records of rows 1 and 3, which has to
  // happen before the trade removes them. The shares of both go into one RewardsOf call, as they
  // leave in one request.
  Arrange([&](Call& call) {
    const Awakened::FarewellTables tables{call.Master<MissionCharacterTable>(),
                                          call.Master<MissionCharacterBarterTable>(),
                                          call.Master<CharacteristicTable>(), call.Master<RewardGroupTable>()};
    std::vector<Awakened::FarewellShare> shares;
    for (const int row : {1, 3})
      std::ranges::copy(FarewellSharesOf(RecordOf(call.State<Characters>().Owned(row)), tables),
                        std::back_inserter(shares));
    for (const RewardInfo& reward : Awakened::RewardsOf(shares, tables))
      expected.counts[ItemID(reward.id)] += reward.count;
  });
  Ask("game/missionCharacterTrade", R"({"row_ids":[1,3]})");
  // Without this, a farewell that pays nothing would pass if the expected rewards were empty too.
  EXPECT_GT(expected.Count(points), 9000);
  EXPECT_EQ(State<Items>().counts, expected.counts);
  EXPECT_EQ(State<Characters>().owned.size(), 2);
}

TEST_F(AwakenedServer, NobodyLeavesWhenOneIsGuarded) {
  Ask("game/disasterPartyUpdate", Party(1));
  Ask("game/disasterPartyUpdate",
      R"({"char_flags":[{"row_id":2,"favorite":false,"lock":true},{"row_id":3,"favorite":true,"lock":false}]})");
  // Row 4 is free to go, but not in this company: 1 leads a party, 2 is locked, 3 is a favorite, 4
  // is named twice and 99 isn't owned. One such row refuses the whole request.
  for (const int other : {1, 2, 3, 4, 99})
    EXPECT_NE(StatusOf("game/missionCharacterTrade", fmt::format(R"({{"row_ids":[4,{}]}})", other)), 0) << other;
  EXPECT_EQ(State<Characters>().owned.size(), 4);
  // Alone, row 4 may leave, here in the form with a single row_id, so the refusals were due to its
  // companions.
  Ask("game/missionCharacterTrade", R"({"row_id":4})");
}

TEST_F(AwakenedServer, MembersNeedAnAcquiredPositionAndOneSlot) {
  // Row 2 hasn't acquired position2. In the next request row 1 would be leader and member at once,
  // and row 99 isn't owned.
  EXPECT_NE(StatusOf("game/disasterPartyUpdate", Party(1, NameOf(form.position2), {2, -1, -1})), 0);
  EXPECT_NE(StatusOf("game/disasterPartyUpdate", Party(1, NameOf(form.position1), {1, -1, -1})), 0);
  EXPECT_NE(StatusOf("game/disasterPartyUpdate", Party(99)), 0);
  const Json reply = Ask("game/disasterPartyUpdate", Party(1, NameOf(form.position1), {2, -1, 3}));
  EXPECT_EQ(reply["disaster_parties"].Items().size(), 5);
  // Party 2 is at index 1 of the five, and the empty slot between its members is kept.
  EXPECT_EQ(User()["disaster_parties"].Items()[1][NameOf(form.position1)].Write(), "[2,-1,3]");
}

TEST_F(AwakenedServer, OnlyAnEarnedMedalIsWorn) {
  // The fixture's characters have earned medals 1 and 4. The refused medal 2 must not take off the
  // one that is worn.
  Ask("game/missionCharacterSetMedal", R"({"row_id":1,"medal_id":4})");
  EXPECT_NE(StatusOf("game/missionCharacterSetMedal", R"({"row_id":1,"medal_id":2})"), 0);
  EXPECT_EQ(State<Characters>().owned[0].set_medal_id, 4);
}

}  // namespace
