/*
 * Checks what the shop, present and task calls send and what their replies do to the store. Bodies
 * are compared as exact text, while replies are handed to SetResponse() without a server.
 * Present() builds entries of the present box and WithGoods() adds received rewards to a reply, so
 * a test spells out only the members it is about. Where a reply should open a dialog, the test
 * runs a step before it looks for the text.
 */
#include "net/shop_api.h"

#include "data/cards/character_card_table.h"
#include "data/home/present_info.h"
#include "data/items/my_item.h"
#include "data/shops/archive_shop.h"
#include "data/shops/item_shop.h"
#include "data/shops/mana_shop.h"
#include "net/present_api.h"
#include "net/task_api.h"
#include "tests/data/sample_rows.h"
#include "tests/data/sheets.h"
#include "tests/net/api_test.h"

using namespace Manager;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::StartsWith;

namespace {

class ShopApiTest : public ApiTest {
 protected:
  static Json Parse(std::string_view text) { return Json::Parse(text).value(); }
  // Every entry is worth 70 of item 1 and not yet received, so tests tell them apart by id alone.
  static Json Present(int id) {
    return Parse(R"({"title":"","body":"","received":false,"item":{"type":1,"id":1,"count":70},
                     "post_time":"2024-04-01 00:00:00","end_time":"2024-05-01 00:00:00"})")
        .Set("id", id);
  }
  // One reward each of the types 7 to 10, so whoever reads the reply has four rewards to report,
  // none of them a plain item of type 1.
  static Json WithGoods(std::string_view reply) {
    return Parse(reply).Set("received_items", Parse(R"([{"type":7,"id":4,"count":1},{"type":8,"id":2,"count":1},
                                                        {"type":9,"id":5,"count":1},{"type":10,"id":3,"count":1}])"));
  }
};

TEST_F(ShopApiTest, Bodies) {
  // use_item_ids holds the total price: 3 pieces at 40 give 120. An item id of -1 is written as
  // "none", and a trade of nothing gives an empty body. For StaminaRecoverApi the argument types
  // choose the way to pay: item and count give type 1, an int type 2, a bool type 3.
  const std::pair<ApiRecord, std::string> cases[] = {
      {ItemBuyApi(ItemShopSetId(7), 3, ItemID(10), 40), R"({"shop_item_id":7,"count":3,"use_item_ids":{"10":120}})"},
      {ItemBuyApi(ItemShopSetId(7), 1, ItemID(-1), 0), R"({"shop_item_id":7,"count":1,"use_item_ids":{"none":0}})"},
      {ItemTradeAPI({{ItemID(4), 2}, {ItemID(5), 1}}), R"({"trade_items":{"4":2,"5":1}})"},
      {ItemTradeAPI(std::map<ItemID, int>()), ""},
      {StaminaRecoverApi(ItemID(4), 2), R"({"type":1,"item":4,"count":2})"},
      {StaminaRecoverApi(3), R"({"type":2,"mp":3})"},
      {StaminaRecoverApi(false), R"({"type":3})"},
  };
  for (const auto& [record, body] : cases) EXPECT_EQ(record->GetDataToSend(), body);
}

TEST_F(ShopApiTest, APurchaseWarnsEveryCopy) {
  const ArchiveItemBuy kept(ArchiveShopItemId(3), 1);
  // The reply goes to a copy, yet the kept object must know of the warning, so copies have to
  // share that state. Code 200006 is the one that HasWarning() finds as cardsDidNotFit.
  ArchiveItemBuy(kept).SetResponse(WithGoods(R"({"archive_shop":{"archive_shop_item_id":3,"limit":0},
      "warning_code":[200006]})"));
  EXPECT_TRUE(kept.HasWarning(PurchaseApi::cardsDidNotFit));
}

TEST_F(ShopApiTest, OnlyTheLatestPurchasesCardsAreLeftToTheShow) {
  // The first reply hands out card 1, so its row is put in the table beforehand.
  Fill(store.character_card_table, {CardRow(1, {{4, "3"}})});
  const auto buy = [&](std::string_view reply) {
    ItemBuyApi(ItemShopSetId(7), 1, ItemID(10), 40).SetResponse(Parse(reply));
    return store.item_shop_result_cards->GetCardList();
  };
  EXPECT_THAT(buy(R"({"items":{"101":3},"character_cards":{"cards":[{"row_id":8,"card_id":1,"exp":0,"level":1,
      "max_level":40,"limit_break_count":0,"commu_bonus_rates":[],"lock":false,"favorite":false,
      "get_time":"2024-04-01 12:00:00"}]}})"),
              ElementsAre(CardId(1)));
  // This reply names no cards, and the list must come back empty rather than still hold card 1 of
  // the purchase before.
  EXPECT_THAT(buy(R"({"items":{"101":6}})"), IsEmpty());
}

TEST_F(ShopApiTest, OpeningPresentsTellsWhatCameAndWhatStayed) {
  store.present_info = HomeData::PresentInfo(Json::ItemList{Present(1), Present(2)});
  std::vector<RewardInfo> received, left;
  PresentReceiveApi(Unowned{[&](std::vector<RewardInfo> came, std::vector<RewardInfo> stayed) {
    received = came;
    left = stayed;
  }}).SetResponse(WithGoods(R"({"opened_presents":[1],"unopened_presents":[2,99],"character_cards":[]})"));
  // The four are those of WithGoods(). What stayed is looked up by id in the store: 2 gives 70 of
  // item 1, while 99 is not in the box and is left out.
  EXPECT_EQ(received.size(), 4);
  EXPECT_THAT(left, ElementsAre(RewardInfo{RewardType::item, 1, 70}));
  EXPECT_TRUE(store.present_info->GetInfoById(PresentId(1))->received);
  EXPECT_FALSE(store.present_info->GetInfoById(PresentId(2))->received);
}

TEST_F(ShopApiTest, OnlyATradeTellsOfItsOverflow) {
  bool hasOverflow = false;
  // The task call hands the overflow to its callback as a flag and leaves the telling to the
  // caller, so no dialog may open. The trade has no such callback and opens the dialog by itself.
  TaskPresentReceive("", [&](const auto&, bool overflows) { hasOverflow = overflows; })
      .SetResponse(WithGoods(R"({"opened_task_ids":[],"opened_task_nos":[],"character_cards":{}})")
                       .Set("item_max_presents", Json::ItemList{Present(1)}));
  EXPECT_TRUE(hasOverflow);
  Step();
  EXPECT_FALSE(OpenDialog());

  ItemTradeAPI({{ItemID(4), 2}}).SetResponse(Json::Object({{"item_max_presents", Json::ItemList{Present(2)}}}));
  Step();  // the screen's own dialog would come first
  EXPECT_THAT(TextOf("Text"), StartsWith("エンの所持数が上限"));
  // Present 1 came with the task's reply and present 2 with the trade's, so an overflow is added
  // to the box and doesn't replace what is there.
  EXPECT_EQ(store.present_info->GetList().size(), 2);
}

TEST_F(ShopApiTest, TheShopKeepsItsPacksWhenAReplyNamesNone) {
  ManaShopInfo().SetResponse(Parse(R"({"mana_shop":{"credit":500,"items":[],"packs":[{"shop_pack_id":9,"limit":1,
      "rankup":1,"start_time":"2024-04-01 00:00:00","end_time":"2024-05-01 00:00:00"}]}})"));
  // Without a packs member the pack of the first reply stays. A credit of -1 is no amount: it
  // reads as 999999 of remaining money.
  ManaShopInfo().SetResponse(Parse(R"({"mana_shop":{"credit":-1,"items":[]}})"));
  EXPECT_EQ(store.ManaShopPackInfo->GetInfo().size(), 1);
  EXPECT_EQ(store.mana_shop_table->GetRemainingMoney(), 999999);
}

}  // namespace
