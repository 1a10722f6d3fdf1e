/*
 * Checks the shops' rules by sending purchase requests and reading the player's items, passes and
 * packs afterwards. Purchases for money need a date of birth, so the tests that make them call
 * BeBorn first, while Hold sets the items that the other shops take. Passes, sales and allowances
 * depend on the server's clock, which the tests move by hand. RetriedPurchaseTest builds on the
 * same helpers, but keeps its players in a file, so that a purchase can be repeated after a
 * restart.
 */
#include "core/formats/master_data.h"
#include "data/master/global_info.h"
#include "data/shops/mana_shop_tables.h"
#include "server/base/calendar.h"
#include "server/boot/profile.h"
#include "server/items/rewards.h"
#include "server/player/params.h"
#include "server/shops/mana_shop.h"
#include "tests/data/sheets.h"
#include "tests/server/server_test.h"
#include "tools/content/sheets.h"

using namespace Server;

namespace {

// The base constructor is inherited so that RetriedPurchaseTest can pass its own players file.
class ShopsServerTest : public ServerTest {
 protected:
  using ServerTest::ServerTest;
  void Hold(std::map<ItemID, int> counts) {
    // This replaces the whole map, so items that are not named in counts are gone afterwards.
    Arrange([&](Call& call) { call.State<Items>().counts = counts; });
  }
  int Held(ItemID id) { return State<Items>().Count(id); }
  // The price is the one the player was shown. The server compares it with its own, so product 4
  // at a price of 1 is refused in the test of the allowance.
  static std::string Product(int id, int price) {
    return fmt::format(R"({{"shop_item_id":{},"price":{}}})", id, price);
  }
  Json BeBorn(std::string_view date) {
    return Ask("game/profileUpdate", fmt::format(R"({{"purchase_birthdate":"{}"}})", date));
  }
};

TEST_F(ShopsServerTest, StonesAddAFullGaugeButNotToAFullOne) {
  // A refill costs 10 stones, and the free ones go first: 3 free and 7 paid, which leaves 0 and 30
  // - 7 = 23. The gauge rises by its full size, from 30 to 130, and being above 100 it takes no
  // second refill.
  Hold({{freeStones, 3}, {paidStones, 30}});
  Arrange([](Call& call) { RenewParams(call).tp = {.points = 30, .full = 100, .since = call.now}; });
  EXPECT_TRUE(Ask("game/staminaRecover", R"({"type":3})").Has("params"));
  EXPECT_EQ(State<Params>().tp.points, 130);
  EXPECT_EQ(StatusOf("game/staminaRecover", R"({"type":3})"), Failed);
  Arrange([](Call& call) {
    const int most = call.Master<GlobalInfo>().MAX_TP;
    // With 1 point left and a full size of MAX_TP, the refill would end at MAX_TP + 1. It must be
    // refused without a charge, as the counts below show.
    RenewParams(call).tp = {.points = 1, .full = most, .since = call.now};
  });
  EXPECT_EQ(StatusOf("game/staminaRecover", R"({"type":3})"), Failed) << "it wouldn't arrive whole";
  EXPECT_EQ(Held(freeStones), 0);
  EXPECT_EQ(Held(paidStones), 23);
}

TEST_F(ShopsServerTest, AChapterCostsOnlyItsLockedEpisodes) {
  constexpr ItemID drops{651};
  const auto order = [](int id) { return fmt::format(R"({{"archive_shop_item_id":{},"count":1}})", id); };
  Hold({{drops, 100}});
  Ask("game/archiveItemBuy", order(102));
  Ask("game/archiveItemBuy", order(100));
  EXPECT_EQ(StatusOf("game/archiveItemBuy", order(101)), Failed);
  // The two orders cost 20 together, as much as the whole chapter costs in RetriedPurchaseTest.
  // The chapter therefore charges nothing for episode 102, which was bought first, and episode 101
  // is refused because the chapter has brought it.
  EXPECT_EQ(Held(drops), 100 - 4 * 5);
  // Two of these cost 8 in RetriedPurchaseTest, so 15 cost 60 of the 80 drops that are left. The
  // remaining 20 would pay for more, so the refusal that follows is about the stock.
  Ask("game/archiveItemBuy", R"({"archive_shop_item_id":150,"count":15})");
  EXPECT_EQ(StatusOf("game/archiveItemBuy", order(150)), Failed) << "sold out";
}

TEST_F(ShopsServerTest, VoicesCostPaidStonesAndOneRulesItsSetOut) {
  const auto order = [](int id) { return fmt::format(R"({{"special_voice_shop_id":{}}})", id); };
  // The voice costs 30 paid stones. With 29 it is refused, although there are 500 free ones.
  Hold({{freeStones, 500}, {paidStones, 29}});
  EXPECT_EQ(StatusOf("game/specialVoiceBuy", order(101)), Failed);
  Hold({{paidStones, 200}});
  EXPECT_EQ(Ask("game/specialVoiceBuy", order(101))["special_voices"].Items().size(), 1u);
  EXPECT_EQ(StatusOf("game/specialVoiceBuy", order(100)), Failed);
  EXPECT_EQ(Held(paidStones), 170);
  server->SetNow(DateTime(2024, 3, 31));
  EXPECT_EQ(StatusOf("game/specialVoiceBuy", order(102)), SaleIsOver) << "not on sale yet";
}

TEST_F(ShopsServerTest, AChildsAllowanceHoldsForTheCalendarMonth) {
  Hold({});
  EXPECT_EQ(StatusOf("game/standInPurchase", Product(4, 3000)), Failed) << "no date of birth yet";
  // On 6 January 2027 this player is eleven, and the credit is 5000. The next call is not refused,
  // but it leaves the first date and its credit in place.
  EXPECT_EQ(BeBorn("2015-4-7").Int("credit"), 5000);
  EXPECT_EQ(BeBorn("1990-4-7").Int("credit"), 5000) << "the first date stays";
  EXPECT_EQ(StatusOf("game/standInPurchase", Product(4, 1)), Failed);
  EXPECT_EQ(Ask("game/standInPurchase", Product(4, 3000))["mana_shop"].Int("credit"), 2000);
  // 3000 is more than the 2000 left, and this case has a status of its own instead of Failed.
  EXPECT_EQ(StatusOf("game/standInPurchase", Product(4, 3000)), 30003) << "the game says why";
  EXPECT_EQ(Ask("game/standInPurchase", Product(41, 2000))["mana_shop"].Int("credit"), 0) << "all of it may be spent";
  EXPECT_EQ(Held(paidStones), 250);
  // The allowance is renewed at midnight on the first of the month, although the game's day
  // changes at four. The history then holds three purchases, since the refused ones are not
  // written down.
  server->SetNow(DateTime(2027, 2, 1, 0, 0, 1));
  Ask("game/standInPurchase", Product(4, 3000));
  EXPECT_EQ(Ask("game/manaBuyHistory")["history"].Items().size(), 3u);
  // Clearing the flag lets a second date be entered. The player is sixteen on this very day, and
  // 3000 are already spent this month, so a credit of 17000 means an allowance of 20000.
  Arrange([](Call& call) { call.State<Profile>().purchase_birthdate_set = false; });
  EXPECT_EQ(BeBorn("2011-2-1").Int("credit"), 17000) << "at sixteen it is larger";
}

TEST_F(ShopsServerTest, APassGivesOnceADayAndAPackOpensWithItsRank) {
  BeBorn("1990-4-7");
  // Home gives the day's gifts as it answers, so each call of this is a visit and not a mere look.
  const auto gifts = [this] {
    const Json home = Home();
    return home.Has("login_bonus") && home["login_bonus"].Has("limited_pass");
  };
  EXPECT_TRUE(Ask("game/standInPurchase", Product(22, 300))["mana_shop"].Has("pass_presents"));
  EXPECT_FALSE(gifts());
  // The day of purchase is the first of the fourteen. Thirteen days later is the last that gives,
  // and one more day is too late.
  Pass(TimeSpan::FromDays(13));
  EXPECT_TRUE(gifts());
  Pass(TimeSpan::FromDays(1));
  EXPECT_FALSE(gifts()) << "its fourteen days are over";

  EXPECT_EQ(StatusOf("game/standInPurchase", Product(31, 980)), SaleIsOver);
  // The experience raises the rank that opens pack 31. Before it the status is SaleIsOver, and
  // once the pack is bought it is Failed.
  Arrange([](Call& call) { AddRankExp(call, 30000); });
  EXPECT_TRUE(Ask("game/standInPurchase", Product(31, 980))["mana_shop"]["packs"].Items().empty());
  EXPECT_EQ(StatusOf("game/standInPurchase", Product(31, 980)), Failed);
}

TEST_F(ShopsServerTest, APassThatStillRunsIsExtended) {
  BeBorn("1990-4-7");
  const auto buy = [this] {
    const Json shop = Ask("game/standInPurchase", Product(21, 480))["mana_shop"];
    return FromJson<DateTime>(shop["valid_passes"].Items().at(0)["expiration_date"]);
  };
  const DateTime end = buy();
  // The second purchase adds its thirty days to the end of the first, not to the present time, so
  // no day is lost.
  EXPECT_EQ(buy(), end.AddDays(30));
}

TEST_F(ShopsServerTest, EachDayOfAPassGivesWhatWasBought) {
  BeBorn("1990-4-7");
  Ask("game/standInPurchase", Product(21, 480));
  Arrange([](Call& call) {  // as though the gift had changed since
    // Rewrites the days already bought to give 7 each, up to 5 February at four. The second
    // purchase then adds days with the 5 that the shop gives now, so the pass holds two kinds of
    // days at once.
    call.Edit("mana_shop/passes/21/days",
              Json::Parse(R"([{"end":"2027-02-05 04:00:00","gifts":[{"type":1,"id":2,"count":7}]}])").value());
  });
  Ask("game/standInPurchase", Product(21, 480));
  const auto giftAfter = [this](int days) {
    Pass(TimeSpan::FromDays(days));
    Home();
    return State<PresentBox>().presents.back().item->count;
  };
  // From 6 January, 29 days lead to 4 February at noon, the last day of the first purchase. One
  // more day is past its end, so the gift comes from the second.
  EXPECT_EQ(giftAfter(29), 7);
  EXPECT_EQ(giftAfter(1), 5);
}

TEST_F(ShopsServerTest, APassWithoutDailyGiftsRunsThirtyWholeDays) {
  BeBorn("1990-4-7");
  // The day changes at four, so twenty minutes of the sixth are left. They are not counted as one
  // of the thirty days: these run from 7 January at four to 6 February at four, and a second
  // purchase adds thirty more.
  server->SetNow(DateTime(2027, 1, 7, 3, 40));  // still the sixth
  for (const DateTime end : {DateTime(2027, 2, 6, 4), DateTime(2027, 3, 8, 4)}) {
    const Json shop = Ask("game/standInPurchase", Product(24, 480))["mana_shop"];
    EXPECT_EQ(FromJson<DateTime>(shop["valid_passes"].Items().at(0)["expiration_date"]), end);
  }
}

TEST_F(ShopsServerTest, APacksTimeBeginsAnewUntilThePlayerHasSeenIt) {
  Arrange([](Call& call) { SendPresent(call, RewardInfo{RewardType::exp, 0, 30000}, "経験"); });
  server->AnswerBadly({.path = "game/presentReceive", .isLost = true});
  // Try and not Ask, because the reply counts as lost: the key and the last seen request stay as
  // they were, so the server is not told that the pack was shown.
  Try("game/presentReceive");
  Pass(TimeSpan::FromDays(7));
  Ask("game/login");
  const Json home = Home();
  const DateTime end = FromJson<DateTime>(home["rankup_packs"].Items().at(0)["end_time"]);
  // Seven days have passed since the rank was reached, yet more than a day is left, so the time
  // was counted anew.
  EXPECT_GT(end, server->Now().AddDays(1));
  EXPECT_EQ(home["user"]["mana_shop"]["packs"].Items().size(), 1u);
  NoteAsSeen("rankup_packs/0");
  Ask("game/login");
  EXPECT_FALSE(Home().Has("rankup_packs"));
}

TEST_F(ShopsServerTest, APackIsNotAnnouncedOnceTheWebStoreHasSoldIt) {
  BeBorn("1990-4-7");
  Arrange([](Call& call) { SendPresent(call, RewardInfo{RewardType::exp, 0, 30000}, "経験"); });
  const Json packs = Ask("game/presentReceive")["rankup_packs"];
  // Only "task" is reported as seen, so the pack would still be announced at the next login if it
  // had not been sold meanwhile.
  NoteAsSeen("task");  // the game ends before its popups
  Arrange([&](Call& call) { SellProduct(call, ManaShopId(packs.Items().at(0).Int("shop_pack_id")), Store::Maker); });
  Ask("game/login");
  EXPECT_FALSE(Home().Has("rankup_packs"));
}

TEST_F(ShopsServerTest, TheSpecialSetIsSoldOnceAMonth) {
  BeBorn("1990-4-7");
  for (const int month : {2, 3}) {
    server->SetNow(DateTime(2027, month, 1, 12));
    Ask("game/standInPurchase", Product(41, 2000));
    EXPECT_EQ(StatusOf("game/standInPurchase", Product(41, 2000)), Failed);
  }
}

TEST_F(ShopsServerTest, ASetForNewPlayersEndsForAllWithItsLastDay) {
  const std::string set = Product(7, 600);
  BeBorn("1990-4-7");
  Arrange([](Call& call) {
    // The sheet and the column are found by number, so a change in the sheets' layout must be
    // followed here. The end lies one second before the day changes on 8 January, which leaves the
    // whole of the seventh for the sale.
    constexpr size_t products = 13, endDate = 9;
    Z8MasterData::Sheet rows = Content::ReadSheets("content/sheets").value().at(products);
    for (Z8MasterData::Row& row : rows)
      if (row.at(0) == "7") row.at(endDate) = "2027/1/8 3:59:59";
    SetTable(call, TableOf<ManaShopTable>(rows));
  });
  EXPECT_EQ(StatusOf("game/standInPurchase", set), 0);
  server->SetNow(DateTime(2027, 1, 8, 12));
  EXPECT_EQ(StatusOf("game/standInPurchase", set), SaleIsOver);
}

TEST_F(ShopsServerTest, AnEventPassIsSoldOnceUntilTwoDaysBeforeTheEventEnds) {
  const std::string pass = Product(23, 600);
  BeBorn("1990-4-7");
  EXPECT_EQ(StatusOf("game/standInPurchase", pass), SaleIsOver) << "no event runs";
  // The pass ends on 31 October at 20:59:59. Two days earlier is 29 October at 20:59:59, so 21:00
  // is one second too late, and the clock goes back an hour for the purchase that succeeds.
  server->SetNow(DateTime(2026, 10, 29, 21));
  EXPECT_EQ(StatusOf("game/standInPurchase", pass), SaleIsOver);
  server->SetNow(DateTime(2026, 10, 29, 20));
  const Json held = Ask("game/standInPurchase", pass)["mana_shop"]["valid_passes"].Items().at(0);
  EXPECT_EQ(FromJson<DateTime>(held["expiration_date"]), DateTime(2026, 10, 31, 20, 59, 59));
  Arrange([](Call& call) {
    EXPECT_NE(EventPassOf(call, call.now), ManaShopProductType::None);
    EXPECT_EQ(EventPassOf(call, call.now.AddDays(-1)), ManaShopProductType::None) << "before it was bought";
  });
  EXPECT_EQ(StatusOf("game/standInPurchase", pass), Failed);
}

// The web store sells to players who haven't come home since the event began.
TEST_F(ShopsServerTest, ABonusForTheNewEventDoesNotEndWithTheLast) {
  constexpr ItemID votes{11000};
  server->TurnOnEvents("vote");
  BeBorn("1990-4-7");
  Home();
  Pass(TimeSpan::FromDays(Calendar::daysOfATurn));
  // The new turn has begun, but the player has not been home in it. Home must therefore clear up
  // after the last event without taking the five votes that this sale has just given.
  Arrange([](Call& call) {
    SetTable(call, TableOf<RewardGroupTable>({{"1", "1", "4803", "1", "11000", "", "", "", "", "5"}}));
    SellProduct(call, ManaShopId(41), Store::Maker);
  });
  Home();
  EXPECT_EQ(Held(votes), 5);
}

TEST_F(ShopsServerTest, ABackgroundThatIsOwnedIsNotSoldAgain) {
  Hold({{freeStones, 100}});
  Arrange([](Call& call) { call.State<Collections>().backgrounds.insert(4); });
  EXPECT_EQ(StatusOf("game/itemBuy", R"({"shop_item_id":13,"count":1,"use_item_ids":{"2":50}})"), Failed);
}

TEST_F(ShopsServerTest, OnlyOwnedSpecialVoicesAreMarkedAndAsOftenAsAsked) {
  const std::string mark = R"({"voices_to_add":[101],"voices_to_delete":[]})";
  EXPECT_NE(StatusOf("game/specialVoiceFavorites", mark), 0);
  Arrange([](Call& call) { call.State<Collections>().specialVoices = {{101, false}, {102, true}}; });
  // The second round marks a voice that is already marked, which must succeed and change nothing.
  for (int time = 0; time < 2; ++time) {
    const Json voices = Ask("game/specialVoiceFavorites", mark)["special_voices"];
    ASSERT_EQ(voices.Items().size(), 2u);
    EXPECT_TRUE(voices.Items()[0].Bool("favorite_flag"));
  }
  Ask("game/specialVoiceFavorites", R"({"voices_to_add":[],"voices_to_delete":[102]})");
  // Taking the mark off 102 sets its value to false. The entry itself must stay, because it says
  // that the voice is owned.
  EXPECT_EQ(State<Collections>().specialVoices, (std::map<int, bool>{{101, true}, {102, false}}));
}

class RetriedPurchaseTest : public ShopsServerTest {
 protected:
  RetriedPurchaseTest() : ShopsServerTest(PlayersFile()) {}

  // Returns all that is saved of the player as text, so that a comparison also finds changes
  // outside the items, such as passes, presents or the history.
  std::string Everything() {
    return Arrange([](Call& call) { call.Reply("state", call.player.Saved()); }).Write();
  }
};

// The server is not told of the loss, answers another request meanwhile, and is restarted before the retry.
TEST_F(RetriedPurchaseTest, IsChargedOnceAtThePriceShown) {
  constexpr ItemID tea{5}, keys{16}, tickets{21}, bread{101}, drops{651};
  const struct {
    std::string path, body;
    ItemID currency;
    int change;
  } purchases[] = {
      {"itemBuy", R"({"shop_item_id":2,"count":3,"use_item_ids":{"1":3000}})", en, -3000},
      {"itemBuy", R"({"shop_item_id":71,"count":1,"use_item_ids":{"21":3}})", tickets, -3},
      {"archiveItemBuy", R"({"archive_shop_item_id":150,"count":2})", drops, -8},
      {"archiveItemBuy", R"({"archive_shop_item_id":100,"count":1})", drops, -20},
      {"specialVoiceBuy", R"({"special_voice_shop_id":101})", paidStones, -30},
      {"staminaRecover", R"({"type":1,"item":5,"count":1})", tea, -1},
      {"staminaRecover", R"({"type":2,"mp":2})", freeStones, -2},
      {"staminaRecover", R"({"type":3})", freeStones, -10},
      {"itemTrade", R"({"trade_items":{"101":2}})", bread, -2},
      {"phonographUnlockVoice", R"({"voice_id":108})", tickets, -2},
      {"scenarioUnlock", R"({"type":4,"scenario_id":1021})", keys, -1},
      {"trainingCardSlotAdd", R"({"count":1})", freeStones, -1},
      {"standInPurchase", Product(1, 120), paidStones, 10},
      {"standInPurchase", Product(21, 480), paidStones, 40},
      {"standInPurchase", Product(31, 980), paidStones, 80},
      {"standInPurchase", Product(41, 2000), paidStones, 0},
  };
  // Purchases for money are refused without a date of birth, and pack 31 needs the rank that this
  // experience gives. The amounts held afterwards are enough for the whole list.
  BeBorn("1990-4-7");
  Arrange([](Call& call) { AddRankExp(call, 30000); });
  Hold({{en, 9000}, {freeStones, 90}, {paidStones, 90}, {tea, 9}, {keys, 9}, {tickets, 9}, {bread, 9}, {drops, 90}});
  for (int key = 0; const auto& [path, body, currency, change] : purchases) {
    SCOPED_TRACE(path + body);
    // Empty gauges let the refills in the list go through, since a full one would refuse them.
    Arrange([](Call& call) { RenewParams(call).tp.points = RenewParams(call).mp.points = 0; });
    const int before = Held(currency);
    // The keys count up from 1, while Ask uses keys from 1000, so the two don't meet.
    const ServerReply lost = Send("game/" + path, body, ++key);
    ASSERT_EQ(lost.httpStatus, 200) << lost.body;
    Ask("game/manaBuyHistory");
    const std::string paid = Everything();
    // The restart drops what the server had only in memory. The same reply to the same key must
    // therefore come from the players file, and the player's state must stay as it was after the
    // first payment.
    Start(PlayersFile());
    EXPECT_EQ(Send("game/" + path, body, key).body, lost.body);
    EXPECT_EQ(Everything(), paid);
    // For product 41 the change is 0, so there it is the comparison of the whole state that shows
    // a single charge.
    EXPECT_EQ(Held(currency) - before, change);
  }
  const int before = Held(en);
  Ask("game/" + purchases[0].path, purchases[0].body);
  EXPECT_EQ(Held(en) - before, purchases[0].change) << "an equal order with another key is a second purchase";
}

}  // namespace
