/*
 * Plays an event's duo battles through the game's own requests and checks the replies and the
 * saved state. A battle takes two calls: the start names a cost rate, and the result reports the
 * stages, pays the bracelets and brings experience, levels, event points and dialogues. Tests
 * change the server's state or tables between these calls, or let days pass, to see which values a
 * battle keeps and when it is refused.
 */
#include "data/events/duo_battle/duo_battle_tables.h"
#include "data/events/event_info.h"
#include "data/events/multiple_replay_tables.h"
#include "server/base/calendar.h"
#include "server/events/events.h"
#include "server/items/rewards.h"
#include "server/stories/stories.h"
#include "tests/server/server_test.h"

using Server::Call;

namespace {

const Manager::ItemID bracelets{100001};
// Three is the best grade a stage can have: the refusals below show that 0 and 4 are not accepted.
const std::string allGreat = R"({"devereru_game_result":{"1":3,"2":3,"3":3}})";

class DuoBattleServerTest : public ServerTest {
 protected:
  DuoBattleServerTest() {
    server->TurnOnEvents("duo");
    Home();
    // The sums in the tests count from these 1000 bracelets.
    Arrange([](Call& call) { call.Grant(bracelets, 1000); });
  }
  int Bracelets() { return State<Server::Items>().Count(bracelets); }
  int Start(int rate) {
    return StatusOf("game/eventDevereruStart", fmt::format(R"({{"cost_item_rate_id":{}}})", rate));
  }
  // Asks for the home page anew at each call, so it also lets the server catch up on what has
  // changed since.
  Json Event() { return Home()["event"]; }
};

TEST_F(DuoBattleServerTest, ABattleIsPaidOnceWithItsResult) {
  EXPECT_EQ(Event().Int("devereru_duo_level"), 1);
  EXPECT_EQ(Start(2), 0);
  EXPECT_TRUE(Event().Bool("devereru_start_flag"));
  EXPECT_EQ(Start(2), 0) << "a new start replaces one that was never finished";
  // Two starts have cost nothing, as the price is taken with the result.
  EXPECT_EQ(Bracelets(), 1000);

  // The first reply gets lost, so the same report goes out again. Experience that still begins at
  // 0, and a single charge of 60, show that it counted once.
  server->AnswerBadly({.path = "game/eventDevereruResult", .isLost = true});
  Try("game/eventDevereruResult", allGreat);
  const Json reply = Ask("game/eventDevereruResult", allGreat);
  EXPECT_EQ(reply["user_duo_exp"].Int("before"), 0);
  // Rate 2 doubles the sum of the three stages: 2 * 555 = 1110.
  EXPECT_EQ(reply["user_duo_exp"].Int("after"), 2 * (150 + 180 + 225));
  EXPECT_EQ(reply.Int("user_duo_level_after"), 3);
  EXPECT_EQ(reply["user_event_point"].Int("after"), 500);
  EXPECT_EQ(Event().Int("devereru_duo_level"), 3);
  EXPECT_EQ(StatusOf("game/eventDevereruResult", allGreat), 10014) << "it was reported already";
  EXPECT_EQ(Bracelets(), 1000 - 60 + 500 / 20) << "points bring new ones";
  EXPECT_EQ(State<Server::Stories>().unlocked[Manager::StoryType::DevereruDuoDialogue].size(), 2);
}

TEST_F(DuoBattleServerTest, ABattleGoesByTheRatesWithWhichItBegan) {
  Start(2);
  // The rates are replaced while the battle is open, so the unchanged 1110 experience and the
  // price of 60 must come from what the start has kept.
  Arrange([](Call& call) { SetTable(call, Manager::DevereruCostRateTable()); });
  EXPECT_EQ(Ask("game/eventDevereruResult", allGreat)["user_duo_exp"].Int("after"), 2 * (150 + 180 + 225));
  EXPECT_EQ(Bracelets(), 1000 - 60 + 500 / 20);
}

TEST_F(DuoBattleServerTest, ALevelThatHasComeNearerBringsItsPointsAndDialogues) {
  const auto dialogues = [this] {
    return State<Server::Stories>().unlocked[Manager::StoryType::DevereruDuoDialogue].size();
  };
  Home();
  EXPECT_EQ(dialogues(), 0) << "before the first battle";
  Start(2);
  Ask("game/eventDevereruResult", allGreat);
  Arrange([](Call& call) {
    using Levels = Manager::DevereruDuoLevelTable;
    // The 1110 experience from the battle now exceeds what level 4 needs, without another battle.
    const_cast<Levels::Info*>(call.Master<Levels>().GetInfo(4))->sum_duo_exp = 900;
  });
  // This must come before the two checks below, since its home request is what grants the new
  // level's dialogues and its 400 points: 1000 - 60 + 900 / 20 = 985 bracelets.
  EXPECT_EQ(Event().Int("devereru_duo_level"), 4);
  EXPECT_EQ(dialogues(), 4);
  EXPECT_EQ(Bracelets(), 1000 - 60 + (500 + 400) / 20);
}

TEST_F(DuoBattleServerTest, RefusesWhatNoClientMayAskFor) {
  EXPECT_NE(Start(9), 0);
  EXPECT_NE(Start(4), 0) << "it opens on the third day";
  // A battle must be open here, or the results below could be refused merely for want of one.
  EXPECT_EQ(Start(1), 0);
  // In turn: a stage is missing, a grade is too high, a grade is too low, and the result is no
  // object.
  for (const char* stages : {R"({"1":3,"2":3})", R"({"1":3,"2":3,"3":4})", R"({"1":0,"2":3,"3":3})", "3"})
    EXPECT_NE(StatusOf("game/eventDevereruResult", fmt::format(R"({{"devereru_game_result":{}}})", stages)), 0)
        << stages;
  Pass(TimeSpan::FromDays(2));
  EXPECT_EQ(Start(4), 0);
  // The start already checks that the price can be paid, though it doesn't take it yet.
  Arrange([](Call& call) { call.Pay(bracelets, 900); });
  EXPECT_NE(Start(4), 0) << "too few bracelets";
  Pass(TimeSpan::FromDays(2));
  EXPECT_EQ(Start(1), 10025) << "the next event has begun";
}

TEST_F(DuoBattleServerTest, AReprintHasALevelOfItsOwn) {
  // Gives the event's first turn some experience, which the reprint must not take over.
  Start(1);
  Ask("game/eventDevereruResult", allGreat);
  Pass(TimeSpan::FromDays(1));
  server->TurnOnEvents("reprint");
  EXPECT_FALSE(Event().Has("devereru_duo_level"));
  // The reprint is on, but a battle needs the player to select an event first.
  EXPECT_EQ(Start(1), 10025);
  int reprint = 0;
  Arrange([&](Call& call) {
    reprint = int(call.Master<Manager::MultipleReplayDataTable>().GetMultipleReplayEventId(Manager::EventId{120}));
  });
  const Json reply = Ask("game/multipleReplayEventSelect", fmt::format(R"({{"multiple_replay_id":{}}})", reprint));
  EXPECT_EQ(reply["sent_presents"].Items().size(), 1) << "its first bracelets";
  const Json& event = reply["event"];
  EXPECT_EQ(event.Int("devereru_duo_level"), 1);
  EXPECT_EQ(event.Int("devereru_duo_exp"), 0);
  // Counted after the selection, so that the difference comes from the points alone: 600 / 20 =
  // 30.
  const int held = Bracelets();
  Arrange([](Call& call) { Server::AddEventPoints(call, 600); });
  EXPECT_EQ(Bracelets(), held + 30) << "as in the event's own turn";
  EXPECT_EQ(Start(1), 0);
  EXPECT_GT(Ask("game/eventDevereruResult", allGreat).Int("user_duo_level_after"), 1);
  EXPECT_EQ(User()["scenario_status"]["duo_dialogue"]["unlocked_ids_current_multiple_replay"].Items().size(), 2);

  // Empties the box of the first bracelets, so that unreceived ones found at the end would have to
  // be new.
  Ask("game/presentReceive");
  Pass(TimeSpan::FromDays(Server::Calendar::daysOfARound));
  Home();
  EXPECT_FALSE(std::ranges::any_of(State<Server::PresentBox>().presents, [](const Server::Present& present) {
    return !present.received && present.item && present.item->id == int(bracelets);
  })) << "the next reprint waits for another choice";
}

}  // namespace
