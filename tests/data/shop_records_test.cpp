/*
 * Checks the shop, pass, archive and voice records against small sheets and JSON replies written
 * in the tests. Tables are either built alone with TableOf or put into the shared store with Fill,
 * and replies are then parsed into records that look up their rows in those tables. Several
 * results depend on the server time, so a test may build a record once and then move the clock to
 * see an offer or a pass run out. The sheets therefore have to be filled before the lookups that
 * need them, and a later Fill replaces the whole table.
 */
#include "data/cards/character_card_table.h"
#include "data/items/owned_ids.h"
#include "data/master/rows.h"
#include "data/mission/mission_select_info.h"
#include "data/shops/archive_shop.h"
#include "data/shops/item_shop.h"
#include "data/shops/mana_shop.h"
#include "data/shops/passes.h"
#include "data/voices/phonograph.h"
#include "data/voices/special_voice_tables.h"
#include "net/home_api.h"
#include "net/profile_api.h"
#include "tests/data/data_test.h"
#include "tests/data/sample_rows.h"
#include "tests/server/prepared_home.h"

using namespace Manager;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

class ShopRecordsTest : public DataTest {
 protected:
  // A row of the item shop's sheet whose reward group is 40, the group that GetPrice is asked for.
  // The unreadable date "soon" does not keep the row from loading.
  static Z8MasterData::Row Set(const char* id, const char* price, const char* shop) {
    return {id, "1", "1", "40", "1#2", price, "", "", "", "", "soon", "", "", shop};
  }
  // A row whose event chapter is 8, the chapter that the archive lookups ask for; a story id in
  // the last cell adds the item to that chapter's scenarios.
  static Z8MasterData::Row ArchiveItem(const char* id, const char* shop, const char* story = "") {
    return {id, "0", shop, "", "16", "1", "", "", "", "1", "8", story};
  }
};

TEST_F(ShopRecordsTest, EachShopTestsTheEndsOfAPeriodInItsOwnWay) {
  // Min marks an end of the period that is left out of the offer. One second is the smallest step
  // that the offer's time text can express.
  const DateTime none = DateTime::Min, before = now.AddSeconds(-1), after = now.AddSeconds(1);
  struct Case {
    DateTime start, end;
    bool item, mana, archive;
  };
  // With a start of exactly now and no end, only the archive shop is open, but the item shop opens
  // too once an end is given. An end of exactly now closes the item and mana shops while the
  // archive still sells. One second outside the period, all three are closed.
  const Case cases[] = {{none, none, true, true, true},     {now, none, false, false, true},
                        {before, none, true, true, true},   {now, after, true, false, true},
                        {before, now, false, false, true},  {none, now, false, false, true},
                        {after, none, false, false, false}, {none, before, false, false, false}};
  for (const auto& [start, end, item, mana, archive] : cases) {
    // One offer carries the ids of both kinds, so the same JSON serves all three shops. The
    // archive id is text here and must still be found as the number 3.
    Json offer = Json::Object({{"shop_item_id", 3}, {"archive_shop_item_id", "3"}});
    if (start != none) offer.Set("start_time", start.ToText("yyyy-MM-dd HH:mm:ss"));
    if (end != none) offer.Set("end_time", end.ToText("yyyy-MM-dd HH:mm:ss"));
    SCOPED_TRACE(offer.Write());
    const Json offers = Json::ItemList{offer}, user = Json::Object({{"item_shop", offers}, {"archive_shop", offers}});
    // Built again for each case, because SetManaInfo changes the table and a limit from one case
    // would stay for the next.
    auto products = TableOf<ManaShopTable>({ProductRow(3)});
    products.SetManaInfo(offers);
    EXPECT_EQ(ItemShopInfo(user).GetSetList().size(), size_t(item));
    EXPECT_EQ(products.HasManaInfoByProductType(ManaShopProductType::None), mana);
    EXPECT_EQ(ArchiveShopInfo(user).CheckActiveTimeArchiveShopItem(ArchiveShopItemId(3)), archive);
  }
}

TEST_F(ShopRecordsTest, TheHomeReplyBringsOffersAndBelongings) {
  AllowError("ForceTutorial Error");
  // Both products must be in the table before the reply arrives: the offer picks product 3, and
  // the pass on product 4 counts as an event pass through its type 3 in column 15.
  Fill(store.mana_shop_table, {ProductRow(3), ProductRow(4, {{15, "3"}})});
  const Json more = Parse(R"({
    "mana_shop":{"items":[{"shop_item_id":3}],"credit":500,"packs":[],"next_packs":{"rankup":{"shop_pack_id":7,"rank":20}},
                 "valid_passes":[{"shop_item_id":4,"expiration_date":"2024-05-01"}]},
    "first_time_purchasable_packs":[{"shop_pack_id":6,"limit":1,"rankup":1,"start_time":"2024-04-01","end_time":"2024-05-01"}],
    "item_shop":[{"shop_item_id":8}],"archive_shop":[{"archive_shop_item_id":9}],
    "background_ids":[11],"bgm_ids":[12],"titles":[13],"phonograph_voices":[{"id":14,"favorite":true}]})");
  Json home = PreparedHome(), user = home["user"];
  for (const auto& [name, value] : more.Members()) user.Set(name, value);
  // Presents and stages stand beside the user in the reply, not inside it, so they are set on home
  // itself.
  HomeApi().SetResponse(home.Set("user", user)
                            .Set("pass_presents", Parse(R"([{"item":{"type":1,"id":2,"count":15}}])"))
                            .Set("mission_stages", Parse(R"([{"id":2,"mp_cost":16}])")));
  EXPECT_EQ(store.mana_shop_table->GetInfo().size(), 1u);
  EXPECT_EQ(store.mana_shop_table->GetRemainingMoney(), 500);
  EXPECT_TRUE(store.ManaShopPackInfo->GetSingleNotificationInfo(ManaShopId(6)).IsRankUpType) << "after the packs";
  EXPECT_EQ(store.NextPackInfo->GetSingleRankUpInfo(ManaShopId(7)).Rank, 20);
  EXPECT_TRUE(store.valid_passes_info->IsEventLimitedPass());
  EXPECT_THAT(store.pass_presents_info->GetPassPresentsInfo(), ElementsAre(RewardInfo{RewardType::item, 2, 15}));
  EXPECT_EQ(store.item_shop_info->GetSetList().size(), 1u);
  EXPECT_TRUE(store.user_archive_shop_info->CheckActiveTimeArchiveShopItem());
  EXPECT_TRUE(store.background_info->HasBackground(BackgroundId(11)));
  EXPECT_TRUE(store.bgm_info->HasBgm(BgmId(12)));
  EXPECT_TRUE(store.shougou_info->HasTitle(ShougouId(13)));
  EXPECT_TRUE(store.phonographVoiceInfo->IsFavorite(PhonographId(14)));
  EXPECT_EQ(store.mission_select_info->GetUseMpConst(MissionStageId(2)), 16);
  // A stage that the reply does not list gets this prohibitive cost instead of 0, so it can't pass
  // for free.
  EXPECT_EQ(store.mission_select_info->GetUseMpConst(MissionStageId(3)), 999999);
}

// ---- the item shop

TEST_F(ShopRecordsTest, APurchaseChangesOnlyASetThatIsListed) {
  ItemShopInfo shop(Parse(R"({"item_shop":[{"shop_item_id":4,"limit":3,"end_time":"2024-04-03 17:07:00"},
                                           {"shop_item_id":5,"limit":null}]})"));
  const auto left = [&](int id) { return shop.GetSingleSet(ItemShopSetId(id)).left_num; };
  EXPECT_EQ(left(4), 3);
  // A null limit means no limit and becomes this large number, so it can be compared like any
  // other.
  EXPECT_EQ(left(5), 99999999);
  shop.UpdateShopInfo(Parse(R"({"item_shop":{"shop_item_id":4,"limit":2}})"));
  // Set 6 is not on the list, so its update is dropped instead of adding a third set.
  shop.UpdateShopInfo(Parse(R"({"item_shop":{"shop_item_id":6,"limit":9}})"));
  EXPECT_EQ(left(4), 2);
  EXPECT_EQ(shop.GetSetList().size(), 2u);
  // An offer without an id and one with an unreadable time both reject the reply, unlike a null
  // limit.
  EXPECT_THROW(ItemShopInfo(Parse(R"({"item_shop":[{"limit":1}]})")), JsonError);
  EXPECT_THROW(ItemShopInfo(Parse(R"({"item_shop":[{"shop_item_id":1,"end_time":"soon"}]})")), JsonError);
}

TEST_F(ShopRecordsTest, AShopExistsWhileOneOfItsSetsIsOnOffer) {
  // All three rows share reward group 40, and the price comes from the first of them, 30. Set 4
  // stands in two shops, while set 5 is the only one of shop 2 and is not on offer below.
  Fill(store.item_shop_table, {Set("4", "30", "10000"), Set("4", "99", "1"), Set("5", "50", "2")});
  EXPECT_EQ(store.item_shop_table->GetPrice(RewardGroupId(40)), 30);
  store.item_shop_info = ItemShopInfo(Parse(R"({"item_shop":[{"shop_item_id":4,"end_time":"2024-04-02"}]})"));
  EXPECT_TRUE(ItemShopBannerTable::Exists(10000));
  EXPECT_FALSE(ItemShopBannerTable::Exists(2));
  EXPECT_FALSE(store.item_shop_info->HasSpecialShop()) << "no banner is special";

  Fill(store.item_shop_banner_table,
       {{"1", "1", "3", "", "0"}, {"10000", "1", "10", "", "00"}, {"2", "1", "7", "", "0"}});
  // The banners are sorted by number, highest first; sorted as text, 10 would come after 7 and 3.
  EXPECT_THAT(ColumnOf(store.item_shop_banner_table->GetList(), &ItemShopBannerTable::Info::no), ElementsAre(10, 7, 3));
  EXPECT_TRUE(store.item_shop_info->HasSpecialShop());
  // The offer ended at midnight, twelve hours before the new time. The record is not built again,
  // so the period must be checked on each question and not just when the reply is read.
  store.SetServerTime(now.AddDays(1));
  EXPECT_FALSE(store.item_shop_info->HasSpecialShop());
}

TEST_F(ShopRecordsTest, OnlyRareCardsOfAPurchaseArePresented) {
  // Column 4 is the rarity: 2 is too low to be presented, 3 is enough, and the third card keeps
  // the 4 of CardRow.
  Fill(store.character_card_table, {CardRow(1, {{4, "2"}}), CardRow(2, {{4, "3"}}), CardRow(3)});
  const ItemShopResultCards cards(Parse(R"({
    "character_cards":{"cards":[{"row_id":7,"card_id":1},{"row_id":8,"card_id":2},{"row_id":null,"card_id":3}]},
    "item_max_presents":[{"item":null},{"item":{"type":1,"id":3,"count":1}},{"item":{"type":2,"id":2,"count":1}}]})"));
  // Card 1 is too common and card 3 has a null row_id. Among the presents, the null item is
  // skipped, and id 3 has type 1, an item and not a card. Card 2 therefore appears twice, once
  // from each list, and is not merged.
  EXPECT_THAT(Numbers(cards.GetCardList()), ElementsAre(2, 2));
  EXPECT_THAT(ItemShopResultCards(Parse(R"({"character_cards":[]})")).GetCardList(), IsEmpty());
}

// ---- the mana-stone shop

TEST_F(ShopRecordsTest, OffersAreSortedAndLeaveTheirLimitsInTheProducts) {
  auto shop = TableOf<ManaShopTable>({ProductRow(30, {{21, "5"}}), ProductRow(10, {{4, "480"}, {21, "5"}}),
                                      ProductRow(20, {{21, "9"}}), ProductRow(40, {{4, "200"}, {9, "2024/5/1"}})});
  shop.SetManaInfo(Parse(R"([{"shop_item_id":30,"limit":2},{"shop_item_id":99},{"shop_item_id":10,"limit":1},
                             {"shop_item_id":20,"limit":null}])"));
  // Column 21 sorts downwards, so 20 leads with 9. At an equal 5, product 10 precedes 30 although
  // both the sheet and the reply name 30 first. Offer 99 has no product and disappears.
  EXPECT_THAT(Numbers(ColumnOf(shop.GetInfo(), &ManaShopTable::Info::id)), ElementsAre(20, 10, 30));
  // Product 30 costs 120 and has a limit, and 40 costs 200 and has a date in column 9, so 480 is
  // third. Product 20 also costs 120 but has neither, so it does not count.
  EXPECT_EQ(shop.GetGenteiPriceNo(480), 3) << "30 and 40 are limited and cheaper";
  shop.SetManaInfo(Parse("[]"));
  // An empty reply clears the offers but not the limits already written into the products, so the
  // two lookups differ afterwards.
  EXPECT_EQ(shop.GetSingleInfo(ManaShopId(30)).limit, 2);
  EXPECT_EQ(shop.GetSingleInfoByServer(ManaShopId(30)).id, ManaShopId());
}

TEST_F(ShopRecordsTest, TheServerTellsWhatMayStillBeSpent) {
  auto shop = TableOf<ManaShopTable>({});
  EXPECT_EQ(shop.GetRemainingMoney(), 20000);
  // A credit of -1 means no cap and becomes 999999, while 0 is a real amount: nothing may be
  // spent.
  for (const auto [credit, money] : {std::pair(-1, 999999), {0, 0}, {4880, 4880}}) {
    shop.UpdateCredit(Json::Object({{"credit", credit}}));
    EXPECT_EQ(shop.GetRemainingMoney(), money);
  }
  EXPECT_THROW(shop.UpdateCredit(Parse(R"({"credit":null})")), JsonError);
  // Month and day are sent without leading zeros.
  EXPECT_EQ(ProfileUpdateApi(2001, 4, 9).GetDataToSend(), R"({"purchase_birthdate":"2001-4-9"})");
}

TEST_F(ShopRecordsTest, EitherNextPackMayBeMissing) {
  const NextPackInfo next(Parse(R"({"next_packs":{"archive":{"shop_pack_id":8,"remaining_login_day":3}}})"));
  EXPECT_THAT(next.GetRankUpInfo(), IsEmpty());
  EXPECT_EQ(next.GetSingleArchiveInfo(ManaShopId(8)).RemainingLoginDay, 3);
}

// Builds the passes from pairs of product id and end date, in the form that the home reply uses.
ValidPassesInfo Holding(std::initializer_list<std::pair<int, const char*>> passes) {
  Json::ItemList list;
  for (const auto& [id, end] : passes) list.push_back(Json::Object({{"shop_item_id", id}, {"expiration_date", end}}));
  return ValidPassesInfo(Json::Object({{"valid_passes", list}}));
}

TEST_F(ShopRecordsTest, EventPassesAddUpEvenWhenTheyHaveExpired) {
  Z8MasterData::Sheet products;
  for (int type = 1; type <= 4; ++type) products.push_back(ProductRow(type, {{15, std::to_string(type)}}));
  Fill(store.mana_shop_table, products);
  // Product ids equal their types here. Types 2 and 4 together give 3 in either order, and 3 with
  // 4 stays 3, but two of type 2 stay 2, so this is a union and not a sum. Type 1 adds nothing,
  // and without an event type the kind is 9.
  for (const auto [first, second, kind] :
       {std::array{1, 1, 9}, {2, 1, 2}, {2, 2, 2}, {4, 4, 4}, {4, 2, 3}, {2, 4, 3}, {3, 4, 3}}) {
    const ValidPassesInfo passes = Holding({{first, "2020-01-01"}, {second, "2020-01-02"}});
    EXPECT_EQ(int(passes.GetProductType()), kind) << first << " and " << second;
    EXPECT_EQ(passes.IsEventLimitedPass(), kind == 2 || kind == 3);
  }
}

TEST_F(ShopRecordsTest, TheFastestRunningPassTimesAutomaticTraining) {
  // Column 15 is the type and column 20 the seconds. Product 4 would be the fastest with 5, but
  // its type is not 8; product 3 has the type but no time.
  Fill(store.mana_shop_table, {ProductRow(1, {{15, "8"}, {20, "30"}}), ProductRow(2, {{15, "8"}, {20, "20"}}),
                               ProductRow(3, {{15, "8"}, {20, ""}}), ProductRow(4, {{15, "1"}, {20, "5"}})});
  const ValidPassesInfo passes =
      Holding({{1, "2024-05-01"}, {2, "2024-04-01 12:00"}, {3, "2024-06-01"}, {4, "2024-06-01"}});
  EXPECT_EQ(passes.GetInfo()[0].id, 2);
  // Pass 2 ends exactly now and still counts, giving 20. A day later pass 1 gives 30. After 40
  // days it has ended too, and pass 3 still runs but has no time, so the answer is -1.
  for (const auto [days, seconds] : {std::pair(0, 20), {1, 30}, {40, -1}}) {
    store.SetServerTime(now.AddDays(days));
    EXPECT_EQ(passes.GetTrainingAutoTimePerTp(), seconds);
  }
}

// ---- archives and special voices

TEST_F(ShopRecordsTest, ArchiveShopsAreListedByTheirFirstItemOnSale) {
  Fill(store.archive_shop_item_table, {ArchiveItem("1", "9"), ArchiveItem("2", "3", "81"), ArchiveItem("3", "5"),
                                       ArchiveItem("4", "7"), ArchiveItem("1", "5")});
  const ArchiveShopItemTable& items = *store.archive_shop_item_table;
  EXPECT_EQ(int(items.GetArchiveShopIdByEventScenarioChapterId(8)), 5) << "the last row of an id, in the first's place";
  EXPECT_EQ(items.GetScenarioListByEventScenarioChapterId(8).size(), 1u);
  // The only row of shop 9 was replaced by the later row with id 1, so the shop has no item left
  // to take a price from.
  EXPECT_EQ(items.GetConsumeItemId(ArchiveShopId(9)), ItemID::none);

  ArchiveShopInfo offers(Parse(R"({"archive_shop":[{"archive_shop_item_id":4,"end_time":"2024-03-01"},
    {"archive_shop_item_id":1},{"archive_shop_item_id":99},{"archive_shop_item_id":2},{"archive_shop_item_id":3}]})"));
  // Item 4 ended in March, which leaves shop 7 out, and item 99 has no row. Items 1 and 3 both
  // belong to shop 5, which is listed once, at the place of item 1.
  EXPECT_THAT(Numbers(offers.GetActiveTimeArchiveShopIdList()), ElementsAre(5, 3));
  EXPECT_EQ(offers.ArchiveItemDict().at(ArchiveShopItemId(2)).Limit, INT32_MAX);
  // An update may send its numbers as text. Without a limit, as in the first reply, the item had
  // INT32_MAX.
  offers.UpdateArchiveShopInfo(Parse(R"({"archive_shop_item_id":"2","limit":"12"})"));
  EXPECT_EQ(offers.ArchiveItemDict().at(ArchiveShopItemId(2)).Limit, 12);
}

TEST_F(ShopRecordsTest, OnlyAnExactRepeatOfAVoiceProductIsDropped) {
  const auto product = [](const char* id, const char* cost) {
    return Z8MasterData::Row{id, "1", "1", "", "40", "3", cost, "", "", "", "", "", ""};
  };
  // Three rows remain: 7 at 10, 7 at 20 and 8 at 10. Product 8 is thus at index 2; it would be at
  // 1 if repeated ids were dropped, and at 3 if nothing were. For product 7 the first of its rows
  // is found.
  const auto shop =
      TableOf<SpecialVoiceShopTable>({product("7", "10"), product("7", "10"), product("7", "20"), product("8", "10")});
  EXPECT_EQ(shop.GetIndex(7), 0);
  EXPECT_EQ(shop.GetIndex(8), 2);
  EXPECT_EQ(shop.GetIndex(9), -1);
}

}  // namespace
