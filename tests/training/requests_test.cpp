// The requests of training, from the client's records to the server and back.
#include "data/game_data.h"
#include "data/items/my_item.h"
#include "data/mission/my_mini.h"
#include "data/training/ikusei_select_info.h"
#include "net/disaster_api.h"
#include "server/boot/profile.h"
#include "server/items/rewards.h"
#include "server/player/params.h"
#include "server/training/runs.h"
#include "tests/training/training_test.h"
#include "training/services/run_disasters.h"

namespace {

using namespace Manager;
using Server::Call;
using Slot = IkuseiCardSlotType;
using testing::ElementsAre, testing::HasSubstr;

// Connects a client to the test server and lets the tests look at both ends: server->Arrange()
// reaches the player's state on the server, and store holds what the client has learnt from the
// replies. Tests of refusals check the status, and most also check that the state has not moved.
class TrainingRequestsTest : public TrainingTest {
 protected:
  TrainingRequestsTest() { Connect(); }

  // Hands out a copy made inside Arrange(), so it doesn't follow later requests and has to be
  // fetched again after each. Changing it has no effect on the server.
  template <class T>
  T State() {
    T state;
    server->Arrange(uid, [&](Call& call) { state = call.State<T>(); });
    return state;
  }
  int Tp() { return State<Server::Params>().tp.points; }
  size_t Characters() { return State<Server::Characters>().owned.size(); }

  // The party number counts from 0 here and from 1 in the request: party 0 is sent as 1.
  static TrainingStartApi Start(int spot, Slot slot = Slot::None, std::vector<ItemID> items = {}) {
    return {ResinId(spot), party::IkuseiPartyNo(0), slot, -1, "", items, ItemID(0), {}};
  }
  // Builds the report of a fresh run from the client's store, so a start must have been posted
  // before. Tests then change the fields they are about.
  static IkuseiData::PartResultInfo Report() {
    Ikusei::IkuseiDataManager data;
    data.StartRun(Ikusei::RunSetup::FromStore());
    return data.GetPartResultInfo();
  }
  bool IsRefused(IAPI&& api) { return Send(std::move(api)).Int("status") != 0; }

  const ItemID bread{101};
};

TEST_F(TrainingRequestsTest, TheBodyOfAStart) {
  // The ids 0 and -1 mark empty places. The body leaves them out and keeps the order of the rest,
  // 12 before 7, while the client's record keeps the whole list.
  const std::vector items{ItemID(0), ItemID(12), ItemID(-1), ItemID(7)};
  // The text after the slot's number depends on its kind. Both kinds of card are sent as -1 and
  // differ in the member that follows; the tutorial's party is sent as a bare 2.
  for (const auto [slot, members] : {std::pair(Slot::FriendCard, R"(-1,"friend_slot_friend_id":"")"),
                                     {Slot::MyCard, R"(-1,"friend_slot_id":-1)"},
                                     {Slot::tutorialSpotParty, "2"}})
    EXPECT_EQ(Start(3, slot, items).GetDataToSend(),
              fmt::format(R"({{"resin_id":3,"party_no":1,"friend_slot_type":{},"items":[12,7]}})", members));
  EXPECT_EQ(store.user_training_data->use_items, items);
}

TEST_F(TrainingRequestsTest, TheBodyOfAReport) {
  IkuseiData::PartResultInfo report{.resinId = ResinId(3)};
  // Actions are written under their numbers, Rest as 8 and CommuHappy as 2, in the order of the
  // report and not sorted.
  report.action = {{Ikusei::KeyActionType::Rest, 3}, {Ikusei::KeyActionType::CommuHappy, 1}};
  EXPECT_THAT(
      TrainingPartEndApi(report, true).GetDataToSend(),
      testing::EndsWith(R"("read_episodes":[],"episode_selections":{},"actions":{"8":3,"2":1},"data_record":[],)"
                        R"("kakusei_flag":true,"special_command":{}})"));
  // Spot 23 belongs to the tutorial, and its reports carry two more members about the goal.
  report.resinId = ResinId(23);
  EXPECT_THAT(TrainingPartEndApi(report, true).GetDataToSend(),
              HasSubstr(R"("special_command":{},"achieved_tutorial_goal_flag":false,"achieved_tutorial_goal_rate":0)"));
}

TEST_F(TrainingRequestsTest, AStartIsPaidAndHomeRemembersIt) {
  const int tp = Tp();
  // Only one bread is held, so a start with two must be refused. Neither this refusal nor that of
  // the unknown spot 99 may cost any TP.
  server->Arrange(uid, [&](Call& call) { call.State<Server::Items>().counts[bread] = 1; });
  EXPECT_TRUE(IsRefused(Start(3, Slot::None, {bread, bread})));
  EXPECT_TRUE(IsRefused(Start(99)));
  EXPECT_EQ(Tp(), tp);

  Post(Start(3, Slot::None, {bread}));
  const std::vector<int> params = store.user_training_data->scenario_card_params;
  // A second start is refused while a run is open. The 10 TP missing afterwards are those of the
  // first start alone.
  EXPECT_TRUE(IsRefused(Start(4)));
  EXPECT_EQ(Tp(), tp - 10);
  // Home must bring back the same parameters and items that the start gave, so that a client can
  // pick the run up again.
  Post(HomeApi());
  EXPECT_TRUE(store.user_training_data->IsIkusei());
  EXPECT_EQ(store.user_training_data->scenario_card_params, params);
  EXPECT_THAT(store.user_training_data->use_items, ElementsAre(bread));

  Post(TrainingStopApi());
  Post(HomeApi());
  EXPECT_FALSE(store.user_training_data->IsIkusei());
}

TEST_F(TrainingRequestsTest, ARepeatedReportCountsOnce) {
  const size_t characters = Characters();
  Post(Start(3));
  auto report = Report();
  // Five parameters of 200 make a score of 1000, and the characteristics are cleared so that they
  // add nothing. This is what the 5 stones at the end are reckoned from.
  report.commu.assign(5, 200);
  report.tokusei.clear();
  const int stones = State<Server::Items>().Count(Server::freeStones);
  // Sends the report of the first part twice and then the final one twice. A repeat must get the
  // same answer as the first time, because a client that lost the reply will ask again.
  for (const bool endsRun : {false, true})
    for (int attempt = 0; attempt < 2; ++attempt) {
      // endsRun counts as 0 or 1, so the parts are 301 and 302.
      report.partId = IkuseiData::IkuPartId(301 + endsRun);
      const Json reply = Send(TrainingPartEndApi(report, endsRun));
      EXPECT_EQ(reply.Int("status"), 0);
      EXPECT_EQ(reply.Int("part_no", 0), endsRun ? 0 : 2);
      EXPECT_EQ(reply.Has("new_highscore_idx"), endsRun);
    }
  // Four reports were accepted, but they leave one new character, one payment of stones and one
  // high score.
  EXPECT_EQ(Characters(), characters + 1);
  EXPECT_EQ(State<Server::Items>().Count(Server::freeStones), stones + 5) << "for exactly 1000 points";
  Post(HomeApi());
  EXPECT_EQ(store.ikusei_select_info->GetResinInfo(ResinId(3)).highscore_info.size(), 1);
}

TEST_F(TrainingRequestsTest, ASpotBarsACharacterAsAPartnerOnly) {
  constexpr int observatory = 16;
  int barred = 0;
  server->Arrange(uid, [&](Call& call) {
    call.State<Server::Params>().rank = 10;
    // The new card goes into the party's first place, and its row id is kept for the second half
    // of the test.
    barred = call.State<Server::Parties>().parties[0].cards[0] = Server::AddCard(call, CardId(19)).row_id;
  });
  EXPECT_TRUE(IsRefused(Start(observatory)));
  server->Arrange(uid, [&](Call& call) {
    auto& parties = call.State<Server::Parties>();
    // Swaps the two: the barred card becomes the one in training and the former one takes its
    // place in the party. The same cards are now accepted, so the bar looks at the part that a
    // card plays.
    parties.parties[0].cards[0] = std::exchange(parties.user_scenario_card_id, barred);
  });
  EXPECT_FALSE(IsRefused(Start(observatory)));
}

TEST_F(TrainingRequestsTest, AReportCountsForAtMostWhatARunCanReach) {
  Post(Start(3));
  // Each report has one mistake and is otherwise good, so a refusal can be put down to that one. A
  // refused report leaves the run open, which the good report further down needs.
  const std::function<void(IkuseiData::PartResultInfo&)> mistakes[] = {
      [](auto& report) { report.partId = IkuseiData::IkuPartId(304); },
      [](auto& report) { report.commu[0] = -1; },
      [](auto& report) { report.dropN = -1; },
  };
  for (const auto& mistake : mistakes) {
    auto report = Report();
    mistake(report);
    EXPECT_TRUE(IsRefused(TrainingPartEndApi(report, true))) << &mistake - mistakes;
  }

  // The huge parameters raise this error on purpose, and it has to be allowed before they are
  // reported.
  AllowError("OverIkuseiMaxParamValue");
  auto report = Report();
  report.commu.assign(5, INT_MAX);
  // A characteristic given twice counts once and the unknown 999 is dropped, which leaves [1].
  // Excess is cut in this report, whereas the negative numbers above were refused.
  report.tokusei = {CharacteristicId(1), CharacteristicId(1), CharacteristicId(999)};
  report.dropN = report.dropR = INT_MAX;
  const Json reply = Send(TrainingPartEndApi(report, true));
  // Both kinds of drop share the limit: together they come to 12, though each was reported as
  // INT_MAX.
  EXPECT_EQ(reply["rare_items"].Items().size() + reply["normal_items"].Items().size(), 12u);
  EXPECT_EQ(reply["mission_character"]["basic_params"].Write(), "[999,999,999,999,999]");
  EXPECT_EQ(reply["mission_character"]["acquired_characteristics"].Write(), "[1]");
}

// The most that each mode pays after a part of twelve turns, whatever is reported.
TEST_F(TrainingRequestsTest, AModesCountersAreWorthAtMostWhatItsTurnsAllow) {
  const std::tuple<int, std::string_view, std::string_view> modes[] = {
      {41, "chat_card_exp_bonus", "160"},
      {45, "search_card_exp_bonus", "20"},
      {48, "flea_market_en_bonus", "8160"},
      {49, "report_exp_bonus", "[96,24]"},
      {50, "magic_potion_card_exp_bonus", "160"},
      {54, "ship_get_items", R"([{"type":1,"id":305,"count":6,"phonograph_id":0}])"},
      {56, "invite_card_exp_bonuses", "[25,25,25,25]"},
  };
  for (const auto& [spot, bonus, most] : modes) {
    SCOPED_TRACE(spot);
    // Each pass starts a run of its own, so TP are filled up again; the rank of 30 opens the spots
    // in the table.
    server->Arrange(uid, [](Call& call) {
      call.State<Server::Params>().rank = 30;
      call.State<Server::Params>().tp.points = 50;
    });
    Post(Start(spot));
    auto report = Report();
    // Fills the counters of the different modes at once. The server has to pick those of the spot
    // being played, and only that mode's bonus is compared.
    auto& counters = report.specialCommandInfo;
    counters.partner_love_max_count = counters.gather_bonus_count = INT_MAX;
    counters.magic_potion_great_success_count = counters.magic_potion_item_count = INT_MAX;
    counters.flea_market_items.assign(9, INT_MAX);
    counters.report_bonus_count.assign(15, INT_MAX);
    counters.report_chance_bonus_count.assign(15, INT_MAX);
    counters.invite_card_exp_bonus_rates.assign(4, INT_MAX);
    // The unknown item 999 must not show up in the reply, and 305 is cut to 6.
    counters.death_lake_items = {{305, INT_MAX}, {999, INT_MAX}};
    // Reports the end of the run, so that the start of the next pass is not refused.
    const Json reply = Send(TrainingPartEndApi(report, true));
    EXPECT_EQ(reply["special_command_result"][bonus].Write(), most);
  }
}

TEST_F(TrainingRequestsTest, ThreeAutomaticRunsLessOneTradeBringTwoCharacters) {
  const TrainingAutoStartInfo order{.count = 3, .resinId = ResinId(3), .partyNo = 1};
  EXPECT_TRUE(IsRefused(TrainingAutoStartAPI(order)));
  server->Arrange(uid, [](Call& call) {
    // The same order was refused a moment ago. With a best score at the spot's server record and
    // enough TP it goes through, but six runs at once are still too many.
    call.State<Server::Training>().bestScore = 9999;
    call.State<Server::Params>().tp.points = 100;
  });
  EXPECT_TRUE(IsRefused(TrainingAutoStartAPI({.count = 6, .resinId = ResinId(3), .partyNo = 1})));
  const auto [tp, characters] = std::pair(Tp(), Characters());
  Post(TrainingAutoStartAPI(order));
  // Three runs at 10 TP each are paid when the order is placed, not when the result is fetched.
  EXPECT_EQ(Tp(), tp - 30);
  EXPECT_TRUE(IsRefused(TrainingAutoResultAPI()));

  // One second past the end is enough for the result, which was refused just before.
  server->SetNow(store.user_training_data->training_auto_end_time.AddSeconds(1));
  // Fetching again gives the same three characters and only marks the drops as already seen.
  // Nothing may be handed out a second time.
  for (const bool isRepeat : {false, true}) {
    Post(TrainingAutoResultAPI());
    EXPECT_EQ(GameData::trainingAutoResultInfo->info.skipDropView, isRepeat);
    ASSERT_EQ(GameData::trainingAutoResultInfo->characterInfos().size(), 3);
  }
  // The second of the three is traded for an item, so two of them join the characters. The
  // confirmation also closes the run on the server.
  const Json reply = Post(TrainingAutoConfirmAPI({GameData::trainingAutoResultInfo->characterInfos()[1].info}));
  EXPECT_TRUE(reply["items"].Has("17"));
  EXPECT_EQ(Characters(), characters + 2);
  EXPECT_FALSE(State<Server::Characters>().owned.back().characteristics_grow_status.empty()) << "it can't learn";
  EXPECT_FALSE(State<Server::Training>().run);
}

TEST_F(TrainingRequestsTest, ADisasterIsMetOnceAtItsTurn) {
  using namespace Ikusei::RunDisasters;
  // Places the disaster in part 1 at turn 2. The run begins one turn earlier, so the first check
  // finds nothing and the one after PlusTurn() does.
  server->Arrange(uid, Server::FindEndpoint("walk/trainingDisaster")->rule,
                  Parse(R"({"part_no":1,"turn_no":2,"rank":3})"));
  Post(Start(3));
  Ikusei::IkuseiDataManager data;
  data.StartRun(Ikusei::RunSetup::FromStore());
  EXPECT_FALSE(CheckDisasterAppear(data));
  data.PlusTurn();
  EXPECT_TRUE(CheckDisasterAppear(data));

  // The token is tied to the part and the turn, so it names this one meeting however often it is
  // sent.
  const std::string token = store.user_training_data->GetDisasterToken(data.CurrentPartID(), 2);
  Post(EventHitDisasterApi(token));
  EXPECT_TRUE(IsDisasterAppearing());
  Post(EventHitDisasterApi(token));
  EXPECT_TRUE(IsDisasterAppearing()) << "another device shows the same one";
  // Stopping the disaster settles its token. Sent once more it brings nothing back, and the run's
  // own check no longer finds it either.
  Post(MissionDisasterStopApi());
  Post(EventHitDisasterApi(token));
  EXPECT_FALSE(IsDisasterAppearing() || CheckDisasterAppear(data));
}

TEST_F(TrainingRequestsTest, TheForcedTutorialRunsForFree) {
  // Puts the player before the forced tutorial, whose start is then compared with the same TP
  // count.
  server->Arrange(uid, [](Call& call) { call.State<Server::Tutorials>().forced = 0; });
  const int tp = Tp();
  Post(TrainingStartApi(ResinId(24), party::IkuseiPartyNo(0), Slot::None, -1, "", {}, ItemID::none,
                        TrainingTutorialGoalId::Forced));
  EXPECT_EQ(Tp(), tp);
  EXPECT_EQ(Report().support_conditions.size(), 4);
  EXPECT_TRUE(Post(TutorialTrainingEnd(Report())).Has("mission_character"));

  // The start of this tutorial may be asked for twice, but item 305 comes only with the first
  // reply.
  server->Arrange(uid, [](Call& call) { call.State<Server::Tutorials>().training = 0; });
  for (const bool isFirst : {true, false}) EXPECT_EQ(Post(TutorialIkuseiStart())["items"].Has("305"), isFirst);
}

}  // namespace
