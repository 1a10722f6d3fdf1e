// The Caulis event: entering it, its party, the exchange of keys, tasks, and its end.
#include "server/caulis/caulis.h"
#include "data/items/item_tables.h"
#include "data/player/rank_table.h"
#include "server/awakened/characters.h"
#include "server/base/calendar.h"
#include "server/events/events.h"
#include "server/items/rewards.h"
#include "server/player/params.h"
#include "server/stories/stories.h"
#include "server/training/runs.h"
#include "tests/server/server_test.h"

using namespace Server;

namespace {

// Turns the event on but doesn't enter it, because entering changes what later replies tell. Tests
// that need to be inside call Enter themselves.
class CaulisTest : public ServerTest {
 protected:
  void SetUp() override {
    ServerTest::SetUp();
    server->TurnOnEvents("caulis");
  }
  Json Enter() { return Ask("game/caulisInfo"); }
  int Count(int item) { return State<Items>().Count(ItemID(item)); }
  void Give(int item, int count) {
    Arrange([=](Call& call) { call.Grant(ItemID(item), count); });
  }
  static constexpr int commonKey = 14000, eventKey = 14002, money = 1;
};

TEST_F(CaulisTest, EntriesTellOfThePrologueUntilItHasBeenRead) {
  const Json first = Enter();
  EXPECT_EQ(first.Int("prologue_id"), 1);
  EXPECT_FALSE(first["dungeon_data"].Bool("start_flag"));
  EXPECT_EQ(first["beast_interaction_data"].Int("interaction_point"), 10);
  // Telling of the prologue isn't enough to end it. The id comes with every entry until
  // scenarioRead has noted the story as read.
  EXPECT_TRUE(Enter().Has("prologue_id"));
  Ask("game/scenarioRead", R"({"type":8,"id":1})");
  EXPECT_FALSE(Enter().Has("prologue_id"));
  const Json event = Home()["event"];
  EXPECT_EQ(event.Int("event_type"), 16);
  EXPECT_GT(event["rewards"].Items().size(), 5u);
}

// The client sends how many keys it believes it has. A wrong number gets a code of its own, 10035,
// before anything is exchanged, while asking for more than there are is refused otherwise. Each
// common key becomes ten event keys, so two give 20.
TEST_F(CaulisTest, KeysAreExchangedOnlyByTheirRealCount) {
  Give(commonKey, 3);
  const std::string body = R"({{"original_key_count":{},"exchange_key_count":{}}})";
  const auto ask = [&](int held, int count) { return fmt::format(fmt::runtime(body), held, count); };
  EXPECT_EQ(StatusOf("game/caulisKeyExchange", ask(5, 1)), 10035);
  EXPECT_NE(StatusOf("game/caulisKeyExchange", ask(3, 4)), 0);
  Ask("game/caulisKeyExchange", ask(3, 2));
  EXPECT_EQ(Count(commonKey), 1);
  EXPECT_EQ(Count(eventKey), 20);

  int most = 0;
  Arrange([&](Call& call) { most = call.Master<ItemTable>(ItemID(eventKey)).max_num; });
  Give(commonKey, 1);
  // Brings the event keys to the maximum less 19. Two common keys would need room for 20 and are
  // refused as a whole; one needs 10 and goes through.
  Give(eventKey, most - 20 - 19);
  EXPECT_NE(StatusOf("game/caulisKeyExchange", ask(2, 2)), 0) << "there is no room for 20";
  Ask("game/caulisKeyExchange", ask(2, 1));
}

TEST_F(CaulisTest, APartyHasThreeDifferentCharactersOfThePlayers) {
  // Forms 20 and 11 are two forms of one character, so they can't be in one party. The beast comes
  // along as soon as she is a member, in whichever place.
  int nenne = 0, otherNenne = 0, miori = 0;
  Arrange([&](Call& call) {
    nenne = AddCharacter(call, {.mission_char_id = MissionCharaId(20)}).row_id;
    otherNenne = AddCharacter(call, {.mission_char_id = MissionCharaId(11)}).row_id;
    miori = AddCharacter(call, {.mission_char_id = MissionCharaId(1)}).row_id;
  });
  const auto party = [](int a, int b, int c) { return fmt::format(R"({{"dungeon_party":[{},{},{}]}})", a, b, c); };
  EXPECT_NE(StatusOf("game/caulisDungeonPartyUpdate", party(nenne, otherNenne, -1)), 0);
  // A row that the player doesn't own.
  EXPECT_NE(StatusOf("game/caulisDungeonPartyUpdate", party(9999, -1, -1)), 0);
  EXPECT_FALSE(Ask("game/caulisDungeonPartyUpdate", party(miori, -1, -1)).Bool("beast_flag"));
  EXPECT_TRUE(Ask("game/caulisDungeonPartyUpdate", party(miori, nenne, -1)).Bool("beast_flag"));
  // She is in the party, so she can't be traded away and leave a row there that no longer exists.
  EXPECT_NE(StatusOf("game/missionCharacterTrade", fmt::format(R"({{"row_ids":[{}]}})", nenne)), 0);
}

TEST_F(CaulisTest, ARunEndsWhenThePlayerMovesToAnotherDevice) {
  Enter();
  // A run belongs to the device it began on. On another one Home doesn't offer it, and entering
  // drops it and says so once.
  Arrange([](Call& call) { call.State<Caulis>().run = CaulisRun{.device = "the former phone"}; });
  EXPECT_FALSE(Home()["event"].Bool("caulis_dungeon_start_flag")) << "its members may grow";
  const Json entry = Enter();
  EXPECT_TRUE(entry.Bool("transfer_dialog_flag"));
  EXPECT_FALSE(entry["dungeon_data"].Bool("start_flag"));
  EXPECT_FALSE(Enter().Bool("transfer_dialog_flag"));
}

TEST_F(CaulisTest, EventCardsGiveTheTrainedCharacterABonus) {
  // Card 44 is in the party and card 45 is the friend's. The friend's four limit breaks must not
  // raise the bonus, while the party card's one does count.
  const Team team{.trained = {.row_id = 1, .card_id = CardId(1)},
                  .party = {{.row_id = 2, .card_id = CardId(44), .limit_break_count = 1}},
                  .support = Card{.card_id = CardId(45), .limit_break_count = 4}};
  const auto bonus = [&] {
    float percent = 0;
    Arrange([&](Call& call) { percent = CaulisBonusOf(call, team); });
    return percent;
  };
  EXPECT_EQ(bonus(), 12) << "a friend's card counts as it is without limit breaks";
  Pass(TimeSpan::FromDays(5));
  EXPECT_EQ(bonus(), 0);
}

// The first 3 contacts finish the daily task. The next 3 make 6 in all and finish the lasting one
// of five, while the daily one doesn't pay again. A day later only the daily one can, so each step
// adds exactly one present.
TEST_F(CaulisTest, FinishedTasksPayOnceAndDailyOnesBeginAnew) {
  const auto presents = [&] { return State<PresentBox>().presents.size(); };
  const auto contact = [](Call& call) { ProgressCaulis(call, CaulisTask::contacts, 3); };
  const size_t before = presents();
  const Json reply = Arrange(contact);
  EXPECT_EQ(reply["!taskCaulisReceived"].Items().size(), 1u);
  EXPECT_EQ(presents(), before + 1);
  Arrange(contact);  // the lasting task of five
  EXPECT_EQ(presents(), before + 2);
  Pass(TimeSpan::FromDays(1));
  Home();
  Arrange(contact);
  EXPECT_EQ(presents(), before + 3);
}

// The treasures of the tower include backgrounds, which can be had once. One that the player got
// elsewhere has to be listed as used up too, or the tower could offer it again.
TEST_F(CaulisTest, ABackgroundThatIsOwnedIsNoTreasure) {
  const auto exhausted = [this] { return Ask("game/caulisInfo")["dungeon_data"]["limited_special_items"].Write(); };
  EXPECT_EQ(exhausted(), "{}");
  Arrange([](Call& call) { call.Grant({.type = RewardType::background, .id = 21, .count = 1}); });
  EXPECT_EQ(exhausted(), R"({"7":[21]})");
}

TEST_F(CaulisTest, JewelsPayEachStepOnceAndOpenItsStory) {
  Enter();
  // 600 jewels pass two steps of the rewards at once, and both are paid. One of them opens a
  // story. A single jewel more reaches no new step, so nothing is told twice.
  const Json reply = Arrange([](Call& call) { AddEventPoints(call, 600); });
  EXPECT_EQ(reply["received_items"].Items().size(), 3u) << "the jewels and two steps";
  EXPECT_EQ(reply["story"]["caulis"].Items().size(), 1u);
  EXPECT_FALSE(Arrange([](Call& call) { AddEventPoints(call, 1); }).Has("story"));
}

TEST_F(CaulisTest, TheEndTurnsKeysIntoMoneyAndOpensTheEpilogue) {
  Enter();
  Give(eventKey, 7);
  // Enough sympathy for an epilogue to open when the event ends.
  Arrange([](Call& call) { GainSympathy(call, 500); });
  const int moneyBefore = Count(money);
  const Json home = Home();
  EXPECT_EQ(home["user"]["items_end_time"].String(std::to_string(eventKey)), home["event"].String("event_end_time"));
  Pass(TimeSpan::FromDays(5));
  const Json user = User();
  EXPECT_EQ(Count(eventKey), 0);
  EXPECT_GE(Count(money), moneyBefore + 7 * 20);
  EXPECT_EQ(user["caulis_epilogue_ids"].Items().size(), 1u);
  EXPECT_EQ(user["exchange_item_info"].Items().front().Int("before_item_count"), 7);
  EXPECT_FALSE(User().Has("caulis_epilogue_ids"));
  // Keys can still arrive after the end. They can't be spent, and the next User() turns these into
  // money as well, so the change isn't something that happens just once at the end.
  Give(eventKey, 2);  // from the present box
  Arrange([](Call& call) { EXPECT_THROW(call.Pay(ItemID(eventKey), 1), Refusal) << "they have expired"; });
  EXPECT_EQ(User()["exchange_item_info"].Items().front().Int("before_item_count"), 2);
  EXPECT_EQ(Count(eventKey), 0);
  EXPECT_EQ(StatusOf("game/caulisInfo"), 10025);
  // Sympathy outlasts the event, unlike the keys.
  EXPECT_EQ(State<Caulis>().sympathy, 500);
}

TEST_F(CaulisTest, ARankThatTheLastExplorationsRaiseIsTold) {
  Enter();
  const int rank = State<Params>().rank;
  Arrange([&](Call& call) {
    call.State<Caulis>().explorations = {{1, 1, false, call.now}};
    // One point below the next rank, so whatever the open exploration brings is enough to raise
    // it.
    call.State<Params>().rankExp = call.Master<Manager::RankTable>().GetInfoByRank(rank + 1).sum_exp - 1;
  });
  Pass(TimeSpan::FromDays(5));
  // The rise happens while the end of the event is settled, not in a request of the player's. The
  // former rank still has to be told, and once only.
  EXPECT_EQ(User()["params"].Int("last_rank", 0), rank);
  EXPECT_FALSE(User()["params"].Has("last_rank"));
}

// `./play --event KIND` can put one tower in another's place, long before that one's usual end.
TEST_F(CaulisTest, AnotherEventEndsItAtOnce) {
  Enter();
  Arrange([&](Call& call) {
    call.State<Caulis>().explorations = {{1, 1, false, call.now}};
    call.State<Caulis>().party = {1, 2, 3};
  });
  // No time passes here, so the end can't be found by the clock alone. The change of event itself
  // has to pay the open exploration and clear its slot and the party.
  server->TurnOnEvents("caulis-replay");
  EXPECT_EQ(User()["caulis_explore_reward"].Items().size(), 1u);
  EXPECT_TRUE(Home()["event"]["caulis_explore_slot_finish_time"].Items().empty());
  EXPECT_NE(State<Caulis>().party, std::vector({1, 2, 3}));
}

TEST_F(CaulisTest, KeysDoNotLastUntilTheEventReturns) {
  Enter();
  Give(eventKey, 7);
  // A whole round later the event is on again. Checking just whether it is open now would miss
  // that it has ended in the meantime, and the old keys would still be good.
  Pass(TimeSpan::FromDays(Server::Calendar::daysOfARound));
  EXPECT_EQ(User()["exchange_item_info"].Items().front().Int("before_item_count"), 7);
  EXPECT_EQ(Count(eventKey), 0);
}

}  // namespace
