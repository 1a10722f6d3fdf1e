// What a run may begin with: goals, parties and items belong to certain spots.
#include "server/awakened/characters.h"
#include "server/items/rewards.h"
#include "server/player/params.h"
#include "server/training/runs.h"
#include "tests/server/server_test.h"

namespace {

using namespace Server;
using TrainingStartTest = ServerTest;

// Twelve run requests go to one server, each naming only what differs from the defaults below. A
// request that should pass differs from a refused one in a single respect where possible: goal 3
// is refused at the courtyard with the player's own party and taken there with party 100.
TEST_F(TrainingStartTest, TakesOnlyWhatBelongsToTheSpot) {
  constexpr int house = 23, courtyard = 24, ownParty = 1, partyOfGoal = 100, goalOfFirstRun = 5;
  constexpr int bread = 101, incense = 19, strongIncense = 26;
  server->TurnOnEvents("point");
  Arrange([&](Call& call) {
    // Nine of each item are in stock, so a refusal comes from the spot or the kind of item and not
    // from an empty bag.
    for (const int item : {bread, incense, strongIncense}) call.State<Items>().counts[ItemID(item)] = 9;
    call.State<Params>().tp.points = 100;
    for (int i = 0; i < 10; ++i)
      AddCharacter(call, {.mission_char_id = MissionCharaId(20)});  // who can fight disasters
  });
  // The event's spot isn't a constant but is read from the home answer, which is why the events
  // are turned on before this line.
  const int eventSpot = Home()["event"]["event_spots"].Items().at(0).Int();

  const struct {
    int spot, party = ownParty, goal = 0, item = 0, eventItem = 0;
    bool isTaken = false;
  } runs[] = {
      {.spot = house, .item = bread, .isTaken = true},
      {.spot = house, .goal = 3},
      {.spot = house, .party = partyOfGoal},
      {.spot = house, .party = partyOfGoal, .goal = 3},
      {.spot = courtyard, .goal = 3},
      {.spot = courtyard, .party = partyOfGoal, .goal = 3, .isTaken = true},
      {.spot = courtyard, .goal = goalOfFirstRun, .isTaken = true},
      {.spot = house, .eventItem = incense},
      {.spot = house, .item = strongIncense},
      {.spot = eventSpot, .eventItem = bread},
      {.spot = eventSpot, .item = incense},
      {.spot = eventSpot, .item = strongIncense, .eventItem = incense, .isTaken = true},
  };
  for (const auto& run : runs) {
    // Zero stands for no item and has to become an empty list, since "[0]" would name an item. The
    // event item and the goal are sent as plain zeros instead.
    const std::string items = run.item ? std::to_string(run.item) : "";
    const std::string body = fmt::format(
        R"({{"resin_id":{},"party_no":{},"friend_slot_type":-1,"items":[{}],"event_item_id":{},"tutorial_goal_id":{}}})",
        run.spot, run.party, items, run.eventItem, run.goal);
    // Two truth values are compared, so whatever status isn't Ok counts as a refusal. The body is
    // printed to tell which row failed.
    EXPECT_EQ(StatusOf("game/trainingStart", body) == Ok, run.isTaken) << body;
    // A run that began is stopped at once, or the next row would meet a run in progress.
    if (run.isTaken) Ask("game/trainingStop");
  }
}

TEST_F(TrainingStartTest, TakesThreeItemsAtMost) {
  Arrange([](Call& call) { call.State<Items>().counts[ItemID(101)] = 9; });
  const auto start = [this](std::string_view items) {
    return StatusOf("game/trainingStart",
                    fmt::format(R"({{"resin_id":23,"party_no":1,"friend_slot_type":-1,"items":[{}]}})", items));
  };
  // Four come first: as that start is refused, it leaves no run in the way of the one with three.
  // Nine in stock would cover either.
  EXPECT_NE(start("101,101,101,101"), Ok);
  EXPECT_EQ(start("101,101,101"), Ok);
}

TEST_F(TrainingStartTest, ACardOfTheRunStaysWhenItsPartyChanges) {
  int partner = noRow;
  Arrange([&](Call& call) {
    call.State<Params>().tp.points = 100;
    // The row of the party's first card is kept before the start, because the party will no longer
    // know it afterwards.
    partner = call.State<Parties>().parties[0].cards[0];
  });
  Ask("game/trainingStart", R"({"resin_id":23,"party_no":1,"friend_slot_type":-1,"items":[]})");
  // The card leaves the party while the run goes on, so the party can't be what forbids the sale
  // below.
  Arrange([](Call& call) { call.State<Parties>().parties[0].cards[0] = noRow; });
  const std::string sale = fmt::format(R"({{"cards":[{}]}})", partner);
  // The same sale is refused during the run and accepted after it, which leaves the run as the
  // only difference.
  EXPECT_NE(StatusOf("game/trainingCardSell", sale), Ok);
  Ask("game/trainingStop");
  EXPECT_EQ(StatusOf("game/trainingCardSell", sale), Ok);
}

TEST_F(TrainingStartTest, RefusesATeamThatHoldsACardTwice) {
  Arrange([](Call& call) { call.State<Params>().tp.points = 100; });
  const Parties parties = State<Parties>();
  // The team is the trained card and the party's cards. Empty places hold noRow and are taken out,
  // as no card has that row.
  std::set<int> inTeam{parties.user_scenario_card_id};
  inTeam.insert(parties.parties[0].cards.begin(), parties.parties[0].cards.end());
  inTeam.erase(noRow);
  // With fewer than two cards the loop would hardly test the party's side of the rule.
  ASSERT_GE(inTeam.size(), 2u);
  for (const Card& card : State<Cards>().owned) {
    const std::string body = fmt::format(
        R"({{"resin_id":23,"party_no":1,"friend_slot_type":0,"friend_slot_id":{},"items":[]}})", card.row_id);
    // Each owned card is offered as the friend's card, and the start must succeed exactly when the
    // team doesn't hold it yet.
    EXPECT_EQ(StatusOf("game/trainingStart", body) == Ok, !inTeam.contains(card.row_id)) << body;
    Ask("game/trainingStop");
  }
}

TEST_F(TrainingStartTest, TrainsACardThatStoodInTheParty) {
  // This is a copy, so it still holds the old places after the update below.
  const std::vector<int> before = State<Parties>().parties[0].cards;
  ASSERT_NE(before[1], noRow);
  Ask("game/trainingPartyUpdate", fmt::format(R"({{"user_scenario_card_id":{}}})", before[1]));
  // The chosen card's place becomes empty and the others don't move up: {a, b, c, d} turns into
  // {a, noRow, c, d}. The start below shows that a party with such a gap may train.
  EXPECT_EQ(State<Parties>().parties[0].cards, (std::vector{before[0], noRow, before[2], before[3]}));
  EXPECT_EQ(StatusOf("game/trainingStart", R"({"resin_id":23,"party_no":1,"friend_slot_type":-1,"items":[]})"), Ok);
}

TEST_F(TrainingStartTest, ALenderWhoHasLeftIsToBeChosenAnew) {
  constexpr int chooseAgain = 10016;
  // The exact status is compared, not just a refusal, because the client needs this number to tell
  // a vanished lender from other failures.
  EXPECT_EQ(StatusOf("game/trainingStart",
                     R"({"resin_id":23,"party_no":1,"friend_slot_type":1,"friend_slot_friend_id":"gone","items":[]})"),
            chooseAgain);
}

}  // namespace
