// What orders cost: whoever holds exactly the price can pay it, and holds nothing afterwards.
#include "server/boot/profile.h"
#include "server/cards/cards.h"
#include "server/items/rewards.h"
#include "server/player/params.h"
#include "tests/server/server_test.h"

namespace {

using namespace Server;

constexpr ItemID tp{-1};  // stands for TP, which is no item

// Refers into the player's state, so it is only good within the Arrange call. TP is renewed first;
// an item that the player never had is entered with count 0.
int& Purse(Call& call, ItemID currency) {
  return currency == tp ? RenewParams(call).tp.points : call.State<Items>().counts[currency];
}

class CostsTest : public ServerTest {
 protected:
  // Sets the count outright instead of adding to it, so the player's earlier holdings don't
  // matter.
  void Hold(ItemID currency, int count) {
    Arrange([=](Call& call) { Purse(call, currency) = count; });
  }
  int Held(ItemID currency) {
    int count = 0;
    Arrange([&](Call& call) { count = Purse(call, currency); });
    return count;
  }
};

TEST_F(CostsTest, ExactlyThePriceIsEnoughAndOneLessIsNot) {
  constexpr ItemID droplet{22}, bread{101}, powder{305}, bingoStars{13000}, stamps{16001};
  // The path lacks its "game/". An event is turned on and an arrangement run only if they are
  // named.
  const struct {
    ItemID currency;
    int price;
    std::string path, body, event = "", arranged = "";
  } orders[] = {
      {tp, 20, "trainingStart",
       R"({"resin_id":24,"party_no":100,"friend_slot_type":-1,"items":[],"tutorial_goal_id":3})"},
      {bread, 2, "trainingStart", R"({"resin_id":23,"party_no":1,"friend_slot_type":-1,"items":[101,101]})"},
      {tp, 30, "trainingAutoStart", R"({"resin_id":3,"party_no":1,"friend_slot_type":-1,"auto_count":3})", "",
       "walk/unlockTrainingAuto"},
      {powder, 3, "trainingCardGrow", R"({"target_card_id":1,"cards":[],"items":{"305":3}})"},
      {freeStones, 3, "trainingCardSlotAdd", R"({"count":3})"},
      {freeStones, 3, "missionCharacterSlotAdd", R"({"count":3})"},
      {droplet, 1, "upUnderstandingWithItem", R"({"char_id":1,"item_id":22})"},
      {bingoStars, 5, "eventBingoRoll", R"({"user_selected_num":7})", "bingo"},
      {stamps, 8, "eventStoryRallyCourseOpen", R"({"course_id":102})", "rally"},
  };
  for (const auto& [currency, price, path, body, event, arranged] : orders) {
    SCOPED_TRACE(path + body);
    // Each order gets a new server and player, so no event, purse or purchase of the previous one
    // can help or hinder it.
    Start(":memory:");
    uid = server->AddPreparedPlayer("ハル", "phone");
    if (!event.empty()) server->TurnOnEvents(event);
    // Runs the rule of that endpoint directly on the player, without sending a request.
    if (!arranged.empty()) Arrange(FindEndpoint(arranged)->rule);
    // Comes before the purse is set, so that whatever the visit changes in it is overwritten.
    Home();
    // For a price of 3 the player holds 2, is refused and keeps 2; then holds 3, pays and has 0.
    Hold(currency, price - 1);
    EXPECT_EQ(StatusOf("game/" + path, body), Failed);
    EXPECT_EQ(Held(currency), price - 1);
    Hold(currency, price);
    Ask("game/" + path, body);
    EXPECT_EQ(Held(currency), 0);
  }
}

TEST_F(CostsTest, NoMoreSlotsAreSoldThanThereCanBe) {
  constexpr int most = 1000;
  // A count of 1 buys five slots: from 990, three would lead to 1005 and are refused, while two
  // reach exactly 1000.
  Arrange([](Call& call) { call.State<Params>().maxCards = most - 10; });
  const int before = Held(freeStones);
  EXPECT_EQ(StatusOf("game/trainingCardSlotAdd", R"({"count":3})"), Failed);
  // The refusal must come before anything is paid.
  EXPECT_EQ(Held(freeStones), before);
  EXPECT_EQ(Ask("game/trainingCardSlotAdd", R"({"count":2})").Int("max_character_cards"), most);
}

TEST_F(CostsTest, ACardThatIsInUseIsNeitherSoldNorUsedUp) {
  const struct {
    std::string_view role;
    // The lambdas below capture nothing, which lets them convert to this plain function pointer.
    void (*give)(Call&, Card&);
  } roles[] = {
      {"locked", [](Call&, Card& card) { card.lock = true; }},
      {"a favourite", [](Call&, Card& card) { card.favorite = true; }},
      {"at Home", [](Call& call, Card& card) { call.State<Parties>().home_card_id = card.row_id; }},
      {"lent", [](Call& call, Card& card) { call.State<Parties>().lend_card_id = card.row_id; }},
      {"trained", [](Call& call, Card& card) { call.State<Parties>().user_scenario_card_id = card.row_id; }},
      {"in a party", [](Call& call, Card& card) { call.State<Parties>().parties.back().cards[0] = card.row_id; }},
      {"beside the phonograph",
       [](Call& call, Card& card) { call.State<Profile>().phonograph_card_row_id = card.row_id; }},
  };
  for (const auto& [role, give] : roles) {
    int row = noRow;
    // A new card for each role, so that the role given before can't be what protects it. Only its
    // row number is kept, and the card is looked up again in the next call.
    Arrange([&](Call& call) { row = AddCard(call, CardId(43)).row_id; });
    const std::string sale = fmt::format(R"({{"cards":[{}]}})", row),
                      growth = fmt::format(R"({{"target_card_id":1,"cards":[{}]}})", row);
    // Given after the card exists but before either request, as the role alone must make both
    // fail.
    Arrange([&](Call& call) { give(call, call.State<Cards>().Owned(row)); });
    EXPECT_EQ(StatusOf("game/trainingCardSell", sale), Failed) << role;
    EXPECT_EQ(StatusOf("game/trainingCardGrow", growth), Failed) << role;
  }
}

}  // namespace
