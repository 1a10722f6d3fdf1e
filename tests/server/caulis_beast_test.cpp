// The beast of the Caulis event and the explorations of its tower, as the server rules them.
#include "caulis/contact/reactions.h"
#include "data/caulis/beast_tables.h"
#include "data/caulis/explore_rules.h"
#include "server/awakened/characters.h"
#include "server/caulis/caulis.h"
#include "server/items/rewards.h"
#include "server/player/params.h"
#include "tests/server/server_test.h"

using namespace Server;

namespace {

// The event is turned on and entered before each test. Rows, as AddForm returns them, are what the
// requests name; forms only say which character is added. Contact and Feed go through Try, so a
// refusal comes back as a status to be checked.
class CaulisBeastTest : public ServerTest {
 protected:
  void SetUp() override {
    ServerTest::SetUp();
    server->TurnOnEvents("caulis");
    Ask("game/caulisInfo");
  }
  int Count(int item) { return State<Items>().Count(ItemID(item)); }
  void Give(int item, int count) {
    Arrange([=](Call& call) { call.Grant(ItemID(item), count); });
  }
  int AddForm(int form) {
    int row = 0;
    Arrange([&](Call& call) { row = AddCharacter(call, {.mission_char_id = MissionCharaId(form)}).row_id; });
    return row;
  }
  Json Contact(int command) {
    return Try("game/caulisBeastInteractionCommand", fmt::format(R"({{"command_id":{}}})", command));
  }
  Json Feed(int food) {
    return Try("game/caulisBeastInteractionCommand", fmt::format(R"({{"command_id":1105,"item_id":{}}})", food));
  }
  static std::string Use(int item, int count) { return fmt::format(R"({{"item_id":{},"count":{}}})", item, count); }

  // Rows are given by place, with -1 for an empty one. The slot named party takes three places,
  // withBeast just one.
  int SetParty(int slot, const std::vector<int>& rows) {
    return StatusOf("game/caulisExplorePartyUpdate",
                    Json::Object({{"slot_id", slot}, {"explore_party", rows}}).Write());
  }
  int Start(int slot, const std::vector<int>& rows, int time = 1, bool isBoosted = false) {
    return StatusOf(
        "game/caulisExploreStart",
        Json::Object({{"slot_id", slot}, {"explore_party", rows}, {"slot_time_no", time}, {"mp_boost_flag", isBoosted}})
            .Write());
  }
  static std::string Of(int slot) { return fmt::format(R"({{"slot_id":{}}})", slot); }

  static constexpr int stroke = 1100, brush = 1102;  // commands; the second opens at level 4
  static constexpr int leaf = 14011, ball = 14003, herb = 14004, key = 14002, money = 1;
  static constexpr int nenne = 20, withBeast = 1, party = 2;  // a form; slots
};

// Ten points pay for ten contacts. The two refusals in between cost nothing, or the nine contacts
// after them would not all succeed.
TEST_F(CaulisBeastTest, ContactsCostPointsThatComeBackByTheClock) {
  const Json reply = Contact(stroke);
  EXPECT_EQ(reply.Int("status"), 0);
  EXPECT_EQ(reply["beast_interaction_data"].Int("interaction_point"), 9);
  EXPECT_TRUE(reply["beast_interaction_data"].Has("interaction_point_next_recover_time"));
  EXPECT_EQ(reply.Int("after_sympathy_exp") - reply.Int("before_sympathy_exp"), 10);
  EXPECT_EQ(reply["caulis_common"].Int("sympathy_exp"), 10);
  EXPECT_NE(Contact(brush).Int("status"), 0) << "it is locked";
  EXPECT_NE(Contact(1140).Int("status"), 0) << "it belongs to another event";
  for (int i = 0; i < 9; ++i) EXPECT_EQ(Contact(stroke).Int("status"), 0);
  EXPECT_NE(Contact(stroke).Int("status"), 0) << "no points are left";
  Pass(TimeSpan::FromMinutes(45));
  const Json later = Ask("game/caulisInfo")["beast_interaction_data"];
  EXPECT_EQ(later.Int("interaction_point"), 2);
  // Recovery stops at 10 however long it takes, and then there is no next time to tell.
  Pass(TimeSpan::FromHours(10));
  const Json full = Ask("game/caulisInfo")["beast_interaction_data"];
  EXPECT_EQ(full.Int("interaction_point"), 10);
  EXPECT_FALSE(full.Has("interaction_point_next_recover_time"));
}

// The table names motions and the client's code has the reactions. A motion without one would show
// only when the beast happens to give that answer, so all commands and stages are walked through.
TEST_F(CaulisBeastTest, EveryAnswerHasAReaction) {
  Arrange([](Call& call) {
    for (int command = stroke; command <= 1105; ++command)
      for (int stage = 1; stage <= 4; ++stage)
        for (const auto& answer : call.Master<CaulisBeastResponseTable>().GetInfoList(command, stage))
          EXPECT_TRUE(CaulisEvent::BeastResponseConstantData::FindReaction(answer.motion_name)) << answer.text;
  });
}

TEST_F(CaulisBeastTest, ItEatsUntilItIsFull) {
  Give(leaf, 6);
  // Money is an item too, but no food.
  EXPECT_NE(Feed(money).Int("status"), 0);
  for (int eaten = 1; eaten <= 5; ++eaten) {
    const int before = Count(leaf);
    const Json reply = Feed(leaf);
    EXPECT_EQ(reply["beast_interaction_data"].Int("satiety_degree"), eaten);
    EXPECT_EQ(reply["items"].Int(std::to_string(leaf)), Count(leaf)) << "the client takes the food's count from here";
    // Not exactly 1, because the beast may give a leaf in return for the one it eats.
    EXPECT_LE(before - Count(leaf), 1);
  }
  EXPECT_NE(Feed(leaf).Int("status"), 0);
  // An hour takes one off the five, and the next leaf fills the beast again: 5 - 1 + 1 = 5.
  Pass(TimeSpan::FromMinutes(61));
  EXPECT_EQ(Feed(leaf)["beast_interaction_data"].Int("satiety_degree"), 5);
}

TEST_F(CaulisBeastTest, AGiftThatDoesNotFitIsToldAndWaitsInThePresentBox) {
  // Has to include whatever a stroke can bring. Each is filled up to its maximum, so whichever
  // gift comes, none of it fits and its count is 0. A gift missing here would make the test fail
  // now and then.
  constexpr int gifts[] = {leaf, ball, herb, 14012, 14013, 14014, 305, 306, 6};
  for (const int gift : gifts) Give(gift, 9999);
  Json reply;
  // Gifts come by chance, so the test strokes until there is one. The points are refilled each
  // time, as the loop could otherwise run out of them and never end.
  do {
    Arrange([](Call& call) { call.State<Caulis>().beast.interaction_point = 10; });
    reply = Contact(stroke);
  } while (reply["present_items"].Items().empty());
  EXPECT_EQ(reply["present_items"].Items()[0].Int("count"), 0);
  EXPECT_EQ(reply["item_max_presents"].Items().size(), 1u);
}

TEST_F(CaulisBeastTest, ItemsAreNotWasted) {
  Give(herb, 9);
  Give(ball, 9);
  const std::string recover = "game/caulisBeastInteractionRecover", reset = "game/caulisBeastInteractionReset";
  EXPECT_NE(StatusOf(recover, Use(herb, 1)), 0) << "the points are full";
  // Leaves 6 of 10 points. One herb gives 3, so the first brings 9 and the second 12. The second
  // is allowed because something was still missing before it; a third would start from a full 10
  // and is refused.
  for (int i = 0; i < 4; ++i) Contact(stroke);
  EXPECT_NE(StatusOf(recover, Use(ball, 1)), 0);
  EXPECT_NE(StatusOf(recover, Use(herb, 3)), 0) << "two are enough";
  const Json reply = Ask(recover, Use(herb, 2));
  EXPECT_EQ(reply["beast_interaction_data"].Int("interaction_point"), 12) << "the last may pass the maximum";
  EXPECT_EQ(reply["items"].Int(std::to_string(herb)), 7);

  EXPECT_NE(StatusOf(reset, Use(ball, 1)), 0) << "it is hungry";
  Give(leaf, 3);
  // Three leaves make 3, and a ball takes away 1. Four balls would be one too many, while two
  // leave 1.
  for (int i = 0; i < 3; ++i) Feed(leaf);
  EXPECT_NE(StatusOf(reset, Use(ball, 4)), 0);
  EXPECT_EQ(Ask(reset, Use(ball, 2))["beast_interaction_data"].Int("satiety_degree"), 1);
}

// Goes through the rules in the order a player meets them: who may be in a party, when it may
// start, what is locked while it is out, and what it brings. Each refusal has to leave the state
// as it was, since the later steps build on it.
TEST_F(CaulisBeastTest, APartyOfTheBestExploresAndComesBackWithItsHaul) {
  const std::vector<int> rows{AddForm(20), AddForm(40), AddForm(70)};
  // Form 1 isn't good enough to explore. Form 19 is, but belongs to the same character as form 20.
  const int normal = AddForm(1), twin = AddForm(19);
  EXPECT_NE(SetParty(party, {normal, -1, -1}), 0);
  EXPECT_NE(SetParty(party, {rows[0], twin, -1}), 0) << "a character has one place";
  // The length has to fit the slot, even when the row itself is allowed.
  EXPECT_NE(SetParty(party, {rows[0]}), 0);
  EXPECT_EQ(SetParty(party, {rows[0], -1, -1}), 0);
  EXPECT_NE(SetParty(withBeast, {rows[0]}), 0) << "she is in the other slot";
  EXPECT_NE(SetParty(withBeast, {rows[1]}), 0) << "the beast goes with Nenne only";
  // An unfinished party can be saved, as above, but not sent out.
  EXPECT_NE(Start(party, {rows[0], -1, -1}), 0);
  EXPECT_EQ(SetParty(party, rows), 0);
  // The same three in another order don't match the saved party.
  EXPECT_NE(Start(party, {rows[0], rows[2], rows[1]}), 0);

  const Params before = State<Params>();
  // The boost costs 1 MP on top of the 10 TP.
  EXPECT_EQ(Start(party, rows, 2, true), 0);
  EXPECT_EQ(State<Params>().tp.points, before.tp.points - 10);
  EXPECT_EQ(State<Params>().mp.points, before.mp.points - 1);
  // While the party is out, its slot can neither start again nor be changed.
  EXPECT_NE(Start(party, rows), 0);
  EXPECT_NE(SetParty(party, rows), 0);
  EXPECT_NE(StatusOf("game/caulisExploreEnd", Of(party)), 0);
  // The exploration has to keep the terms it began with. If its end or its haul were looked up
  // again now, the replaced table would change them.
  Arrange([](Call& call) { SetTable(call, CaulisExploreSlotTimeTable()); });  // others, by the time they are back
  Pass(TimeSpan::FromMinutes(60));
  // Stopping brings nothing, so it is refused once there is a haul to collect.
  EXPECT_NE(StatusOf("game/caulisExploreStop", Of(party)), 0) << "they are back, so nothing may be lost";
  const Json haul = Ask("game/caulisExploreEnd", Of(party));
  EXPECT_EQ(haul.Int("caulis_key_count"), 18);
  EXPECT_EQ(haul.Int("user_rank_exp"), 68) << "67.5 is rounded up";
  EXPECT_EQ(haul["user"]["items"].Int(std::to_string(key)), Count(key));
  EXPECT_EQ(Count(key), 18);
  EXPECT_EQ(haul["explore_get_reward_count"].Int("2"), 1);
  // Sympathy is told only for the slot in which the beast goes along.
  EXPECT_FALSE(haul.Has("after_sympathy_exp"));
  EXPECT_NE(StatusOf("game/caulisExploreEnd", Of(party)), 0) << "it pays once";
}

// Ten hauls a day bring rewards, and the eleventh start is refused. The one given up at first
// isn't counted, or the loop would fail at its tenth round. A day later the count begins anew.
TEST_F(CaulisBeastTest, TheBeastsSlotBringsSympathyUntilItsRewardsAreUsedUp) {
  const std::vector<int> rows{AddForm(nenne)};
  EXPECT_EQ(SetParty(withBeast, rows), 0);
  EXPECT_EQ(Start(withBeast, rows), 0);
  EXPECT_EQ(StatusOf("game/caulisExploreStop", Of(withBeast)), 0);
  EXPECT_EQ(State<Caulis>().exploredToday[withBeast], 0) << "what is given up counts for nothing";
  for (int i = 0; i < 10; ++i) {
    EXPECT_EQ(Start(withBeast, rows), 0);
    Pass(TimeSpan::FromMinutes(10));
    const Json haul = Ask("game/caulisExploreEnd", Of(withBeast));
    EXPECT_EQ(haul.Int("after_sympathy_exp") - haul.Int("before_sympathy_exp"), 10);
  }
  EXPECT_NE(Start(withBeast, rows), 0);
  Pass(TimeSpan::FromDays(1));
  EXPECT_EQ(Start(withBeast, rows), 0);
}

TEST_F(CaulisBeastTest, AHaulThatThePlayerHasMissedIsShownOnceMore) {
  const std::vector<int> rows{AddForm(nenne)};
  SetParty(withBeast, rows);
  Start(withBeast, rows);
  // Fills the keys, so those of the haul go to the present box and the repeated reply has to tell
  // of them again.
  Give(key, 9999);
  Pass(TimeSpan::FromMinutes(10));
  const auto waiting = [&] { return Home()["event"]["caulis_explore_slot_finish_time"].Items().size(); };
  // Sent with a key of its own and its reply never confirmed. The haul is paid here, yet after the
  // login the slot still looks as if it were waiting.
  Send("game/caulisExploreEnd", Of(withBeast), 1);  // the game ends before its reply
  Ask("game/login");
  EXPECT_EQ(waiting(), 1);
  // Moves the sympathy on after the haul was paid. The repeat must then count back from the
  // present value: from S the haul makes S + 10 and the contact S + 20, so it tells S + 10 to S +
  // 20 instead of going backwards.
  Contact(stroke);
  const int keys = Count(key), sympathy = State<Caulis>().sympathy;
  const Json haul = Ask("game/caulisExploreEnd", Of(withBeast));
  EXPECT_GT(haul.Int("user_rank_exp"), 0);
  EXPECT_EQ(haul.Int("before_sympathy_exp"), sympathy - 10);
  EXPECT_EQ(haul.Int("after_sympathy_exp"), sympathy);
  EXPECT_EQ(Count(key), keys) << "it is paid once";
  EXPECT_EQ(haul["item_max_presents"].Items().size(), 1u) << "the keys that didn't fit still wait";
  Ask("game/login");
  EXPECT_EQ(waiting(), 0);
}

TEST_F(CaulisBeastTest, WhatIsNotCollectedIsPaidWhenTheEventIsOver) {
  const std::vector<int> rows{AddForm(nenne)};
  SetParty(withBeast, rows);
  EXPECT_EQ(Start(withBeast, rows, 4), 0);
  const DateTime end = State<Caulis>().turnEnd;
  // Five minutes before the end everything is measured; six minutes later the event is over.
  // Little else can change the counts in between.
  Pass(end - server->Now() - TimeSpan::FromMinutes(5));
  const int moneyBefore = Count(money), expBefore = State<Params>().rankExp, sympathyBefore = State<Caulis>().sympathy;
  Pass(TimeSpan::FromMinutes(6));
  const Json user = User();
  ASSERT_EQ(user["caulis_explore_reward"].Items().size(), 1u);
  const Json& paid = user["caulis_explore_reward"].Items().front();
  EXPECT_EQ(paid.Int("caulis_key_count"), 45);
  // Keys are worthless after the event, so the 45 are turned into money at 20 each, 900 in all.
  EXPECT_EQ(paid["exchange_reward_item"].Int("count"), 45 * 20);
  // At least, not exactly, because the end of the event may pay other things as well.
  EXPECT_GE(Count(money), moneyBefore + 45 * 20);
  EXPECT_GE(State<Params>().rankExp, expBefore + 160);
  EXPECT_GT(State<Caulis>().sympathy, sympathyBefore) << "the beast comes back with the event";
  EXPECT_FALSE(User().Has("caulis_explore_reward"));
}

// The haul was paid during the event but the player never saw it. The summary at the end has to
// tell of it without paying again, so its experience is what was gained then, and the total stays
// the same.
TEST_F(CaulisBeastTest, AHaulWhoseReplyWasLostIsToldWhenTheEventIsOver) {
  const std::vector<int> rows{AddForm(nenne)};
  SetParty(withBeast, rows);
  Start(withBeast, rows);
  Pass(TimeSpan::FromMinutes(10));
  const int expBefore = State<Params>().rankExp;
  Send("game/caulisExploreEnd", Of(withBeast), 1);
  const int gained = State<Params>().rankExp - expBefore;
  Pass(State<Caulis>().turnEnd - server->Now() + TimeSpan::FromMinutes(1));
  Ask("game/login");
  const Json user = User();
  ASSERT_EQ(user["caulis_explore_reward"].Items().size(), 1u);
  EXPECT_EQ(user["caulis_explore_reward"].Items().front().Int("user_rank_exp"), gained);
  EXPECT_EQ(State<Params>().rankExp, expBefore + gained) << "it is paid once";
}

TEST_F(CaulisBeastTest, NobodyLeavesWhoWouldMissTheEnd) {
  const std::vector<int> rows{AddForm(nenne)};
  SetParty(withBeast, rows);
  // Nine minutes are left, and the shortest exploration takes longer. The code is checked exactly,
  // since a plain refusal could also come from a bad party.
  Pass(State<Caulis>().turnEnd - server->Now() - TimeSpan::FromMinutes(9));
  EXPECT_EQ(Start(withBeast, rows), 10051);
}

}  // namespace
