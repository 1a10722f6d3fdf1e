#include "server/items/rewards.h"
#include "server/player/params.h"
#include "tests/server/server_test.h"

using namespace Server;

namespace {

class ShopsServerTest : public ServerTest {
 protected:
  void Hold(std::map<ItemID, int> counts) {
    Arrange([&](Call& call) { call.State<Items>().counts = counts; });
  }
  int Held(ItemID id) { return State<Items>().Count(id); }
  Json AskTwice(const std::string& path, const std::string& body) {  // the first reply is lost
    server->AnswerBadly({.isLost = true});
    Try(path, body);
    return Ask(path, body);
  }
  static std::string Product(int id, int price) {
    return fmt::format(R"({{"shop_item_id":{},"price":{}}})", id, price);
  }
  Json BeBorn(std::string_view date) {
    return Ask("game/profileUpdate", fmt::format(R"({{"purchase_birthdate":"{}"}})", date));
  }
};

TEST_F(ShopsServerTest, StonesAddAFullGaugeOnceAndNotToAFullOne) {
  Hold({{freeStones, 3}, {paidStones, 30}});
  Arrange([](Call& call) { ParamsNow(call).tp = {.points = 30, .full = 100, .since = call.now}; });
  EXPECT_TRUE(AskTwice("game/staminaRecover", R"({"type":3})").Has("params"));
  EXPECT_EQ(State<Params>().tp.points, 130);
  EXPECT_EQ(StatusOf("game/staminaRecover", R"({"type":3})"), Failed);
  EXPECT_EQ(Held(freeStones), 0);
  EXPECT_EQ(Held(paidStones), 23);
}

TEST_F(ShopsServerTest, AChapterCostsOnlyItsLockedEpisodes) {
  constexpr ItemID drops{651};
  const auto order = [](int id) { return fmt::format(R"({{"archive_shop_item_id":{},"count":1}})", id); };
  Hold({{drops, 100}});
  Ask("game/archiveItemBuy", order(102));
  AskTwice("game/archiveItemBuy", order(100));
  EXPECT_EQ(StatusOf("game/archiveItemBuy", order(101)), Failed);
  EXPECT_EQ(Held(drops), 100 - 4 * 5);
}

TEST_F(ShopsServerTest, VoicesCostPaidStonesAndOneRulesItsSetOut) {
  const auto order = [](int id) { return fmt::format(R"({{"special_voice_shop_id":{}}})", id); };
  Hold({{freeStones, 500}, {paidStones, 29}});
  EXPECT_EQ(StatusOf("game/specialVoiceBuy", order(101)), Failed);
  Hold({{paidStones, 200}});
  EXPECT_EQ(AskTwice("game/specialVoiceBuy", order(101))["special_voices"].Items().size(), 1u);
  EXPECT_EQ(StatusOf("game/specialVoiceBuy", order(100)), Failed);
  EXPECT_EQ(Held(paidStones), 170);
}

TEST_F(ShopsServerTest, AChildsAllowanceHoldsForTheCalendarMonth) {
  Hold({});
  EXPECT_EQ(StatusOf("game/standInPurchase", Product(4, 3000)), Failed) << "no date of birth yet";
  EXPECT_EQ(BeBorn("2015-4-7").Int("credit"), 5000);
  EXPECT_EQ(BeBorn("1990-4-7").Int("credit"), 5000) << "the first date stays";
  EXPECT_EQ(StatusOf("game/standInPurchase", Product(4, 1)), Failed);
  EXPECT_EQ(AskTwice("game/standInPurchase", Product(4, 3000))["mana_shop"].Int("credit"), 2000);
  EXPECT_EQ(StatusOf("game/standInPurchase", Product(4, 3000)), Failed);
  EXPECT_EQ(Held(paidStones), 250);
  server->SetNow(DateTime(2027, 2, 1, 0, 0, 1));
  Ask("game/standInPurchase", Product(4, 3000));
  EXPECT_EQ(Ask("game/manaBuyHistory")["history"].Items().size(), 2u);
}

TEST_F(ShopsServerTest, APassGivesOnceADayAndAPackOpensWithItsRank) {
  BeBorn("1990-4-7");
  const auto gifts = [this] {
    const Json home = Home();
    return home.Has("login_bonus") && home["login_bonus"].Has("limited_pass");
  };
  EXPECT_TRUE(Ask("game/standInPurchase", Product(22, 300))["mana_shop"].Has("pass_presents"));
  EXPECT_FALSE(gifts());
  Pass(TimeSpan::FromDays(13));
  EXPECT_TRUE(gifts());
  Pass(TimeSpan::FromDays(1));
  EXPECT_FALSE(gifts()) << "its fourteen days are over";

  EXPECT_EQ(StatusOf("game/standInPurchase", Product(31, 980)), SaleIsOver);
  Arrange([](Call& call) { AddRankExp(call, 30000); });
  EXPECT_TRUE(Ask("game/standInPurchase", Product(31, 980))["mana_shop"]["packs"].Items().empty());
  EXPECT_EQ(StatusOf("game/standInPurchase", Product(31, 980)), Failed);
}

}  // namespace
