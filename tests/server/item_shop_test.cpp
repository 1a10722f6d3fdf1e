// The example for the tests of endpoints.
#include "data/shops/item_shop.h"
#include "server/items/rewards.h"
#include "tests/server/server_test.h"

using namespace Server;

namespace {

// Set 1 of the sample sheet: one milk tea for En, five a month.
constexpr ItemID milkTea{5};

// Keeps the players in a file rather than in memory, so that a second Start finds them again. The
// price comes from the sheet, and the expected sums follow it.
class ItemShopServerTest : public ServerTest {
 protected:
  ItemShopServerTest() : ServerTest(PlayersFile()) {
    Arrange([&](Call& call) { price = call.Master<ItemShopTable>().GetSingleSet(ItemShopSetId(1)).price; });
  }

  void Hold(int money, int tea) {
    Arrange([&](Call& call) { call.State<Items>().counts = {{en, money}, {milkTea, tea}}; });
  }
  // The amount is what the client claims to pay, given apart from the count, so that a test can
  // send a wrong sum. Doubled braces are fmt's way to write a single one.
  static std::string Order(int count, int amount) {
    return fmt::format(R"({{"shop_item_id":1,"count":{},"use_item_ids":{{"1":{}}}}})", count, amount);
  }
  std::string Order(int count) const { return Order(count, count * price); }

  int price = 0;
};

TEST_F(ItemShopServerTest, IsPaidOnceAndAllIsThereAfterARestart) {
  Hold(5 * price, 998);
  // The first answer gets lost, so the client can't know whether it has paid. Asking again must
  // lead to a single purchase: 5 - 3 = 2 prices left, one tea up to 999, the other 2 among the
  // presents, and 5 - 3 = 2 left for the month.
  server->AnswerBadly({.isLost = true});
  Try("game/itemBuy", Order(3));
  const Json reply = Ask("game/itemBuy", Order(3));  // the client's retry
  EXPECT_EQ(reply["items"].Write(), fmt::format(R"({{"1":{},"5":999}})", 2 * price));
  EXPECT_EQ(reply["item_shop"].Int("limit"), 2);
  const Json overflow = reply["item_max_presents"].Items().at(0);
  EXPECT_EQ(overflow["item"].Int("count"), 2);

  Start(PlayersFile());
  const Json user = User();
  EXPECT_EQ(user["items"].Write(), reply["items"].Write());
  // Exactly 1: the purchase is neither lost with the restart nor entered twice.
  EXPECT_EQ(std::ranges::count(user["item_shop"].Items(), reply["item_shop"].Write(), &Json::Write), 1);
  const auto& box = user["present_box"].Items();
  EXPECT_EQ(std::ranges::count(box, overflow.Write(), &Json::Write), 1);
}

TEST_F(ItemShopServerTest, RefusesWhatIsShortWronglyPricedOrSoldOut) {
  Hold(price - 1, 0);
  EXPECT_EQ(StatusOf("game/itemBuy", Order(1)), Failed);
  Hold(99 * price, 0);
  EXPECT_EQ(StatusOf("game/itemBuy", Order(1, 1)), Failed);
  EXPECT_EQ(StatusOf("game/itemBuy", Order(-1)), WrongInput);
  EXPECT_EQ(StatusOf("game/itemBuy", Order(6)), Failed);
  EXPECT_EQ(Ask("game/itemBuy", Order(5))["items"].Int("5"), 5) << "the refusals have used up nothing";
  // A month begins at 4:00 on its first day, so at 3:59 the five of the former month still count.
  server->SetNow(DateTime(2027, 2, 1, 3, 59));
  EXPECT_EQ(StatusOf("game/itemBuy", Order(1)), Failed);
  server->SetNow(DateTime(2027, 2, 1, 4, 0, 1));
  Home();
  // Home has been opened in the new month. If that had cleared the count for good, setting the
  // clock back would sell five more.
  server->SetNow(start);
  EXPECT_EQ(StatusOf("game/itemBuy", Order(1)), Failed) << "the clock was wrong for a while";
  server->SetNow(DateTime(2027, 2, 1, 4, 0, 1));
  EXPECT_EQ(Ask("game/itemBuy", Order(1))["item_shop"].Int("limit"), 4);
}

class ChangedSaleTest : public ItemShopServerTest {
 protected:
  // Restarts with other days of sale for a set; without any it is always on sale. Then the player comes home.
  void SellFrom(const std::string& set, const std::string& start, const std::string& end) {
    constexpr size_t sets = 46, startTime = 10, endTime = 11;
    // Just the days of the set change; the file of players is the same, so earlier purchases are
    // still counted.
    StartChanged(PlayersFile(), [&](Sheets& sheets) {
      for (Z8MasterData::Row& row : sheets.at(sets))
        if (row.at(0) == set) row.at(startTime) = start, row.at(endTime) = end;
    });
    Home();
  }
  std::string EndOf(int set) {  // as the player reads it; empty if the set isn't on offer
    const Json user = User();
    for (const Json& offer : user["item_shop"].Items())
      if (offer.Int("shop_item_id") == set) return offer.String("end_time");
    return "";
  }
};

TEST_F(ChangedSaleTest, GoesOnWhenItGetsOrLosesItsDaysAndBeginsAnewWithOthers) {
  // 99 stones would pay for four orders of 20 and two go through, so no refusal here comes from a
  // lack of stones.
  const std::string order = R"({"shop_item_id":92,"count":1,"use_item_ids":{"2":20}})";  // two for each player
  Arrange([](Call& call) {
    call.State<Items>().counts = {{freeStones, 99}};
    call.Edit("item_shop/bought", Json::Parse(R"({"92":{"count":2,"month":null}})").value());  // while it had no days
  });
  EXPECT_EQ(StatusOf("game/itemBuy", order), Failed);
  SellFrom("92", "2027/1/1 4:00:00", "2027/2/1 3:59:59");
  EXPECT_EQ(StatusOf("game/itemBuy", order), Failed);
  server->SetNow(DateTime(2027, 6, 1, 12));
  // Days with another start are a new sale, and both purchases are free again. Taking away the end
  // or both days afterwards doesn't begin one, so the two stay counted.
  SellFrom("92", "2027/6/1 4:00:00", "2027/7/1 3:59:59");
  for (int left : {1, 0}) EXPECT_EQ(Ask("game/itemBuy", order)["item_shop"].Int("limit"), left);
  SellFrom("92", "2027/6/1 4:00:00", "");
  EXPECT_EQ(StatusOf("game/itemBuy", order), Failed);
  SellFrom("92", "", "");
  EXPECT_EQ(StatusOf("game/itemBuy", order), Failed);
}

TEST_F(ChangedSaleTest, EndsForBeginnersWithTheirShopOrEarlier) {
  const std::string end = EndOf(41);
  EXPECT_NE(end, "");
  // The earlier end counts: 1 April lies after the player's own, which stays, and 11 January
  // before it.
  SellFrom("41", "2027/1/1 4:00:00", "2027/4/1 3:59:59");
  EXPECT_EQ(EndOf(41), end);
  SellFrom("41", "2027/1/1 4:00:00", "2027/1/11 3:59:59");
  EXPECT_EQ(EndOf(41), "2027-01-11 03:59:59");
}

}  // namespace
