/*
 * Builds the bodies of the shop, trade and stamina requests and files their replies. A constructor
 * turns its arguments into JSON; SetResponse later hands the parts of the reply to the records of
 * the shared store. The purchase history goes to a callback instead. Purchases paid with items
 * pass through StoreGoods, but ItemBuyApi and ArchiveItemBuy treat cards and overflow differently.
 */
#include "net/shop_api.h"

#include "data/cards/my_card.h"
#include "data/data_manager.h"
#include "data/home/present_info.h"
#include "data/home/special_voice_info.h"
#include "data/items/my_item.h"
#include "data/player/player_main_info.h"
#include "data/reply.h"
#include "data/shops/archive_shop.h"
#include "data/shops/item_shop.h"
#include "data/shops/mana_shop.h"
#include "data/shops/passes.h"
#include "net/received_rewards.h"

namespace Manager {

// JSON member names are strings: id 42 gives "42", and -1 gives "none".
static std::string KeyOf(ItemID id) { return int(id) == -1 ? "none" : std::to_string(int(id)); }

// ---- the mana-stone shop

void ManaShopInfo::SetResponse(const Json& api_data) {
  DataManager& store = Store();
  const Json& shop = api_data["mana_shop"];
  store.mana_shop_table.Edit().UpdateCredit(shop);
  store.mana_shop_table.Edit().SetManaInfo(shop["items"]);
  // Packs are replaced just when the reply brings them; otherwise the store keeps the earlier
  // ones. The three records below are rebuilt from every reply.
  if (shop.Has("packs")) store.ManaShopPackInfo = ManaShopPackInfo(shop["packs"]);
  store.NextPackInfo = NextPackInfo(shop);
  store.valid_passes_info = ValidPassesInfo(shop);
  store.pass_presents_info = PassPresentsInfo(shop);
}

ManaBuyHistoryApi::ManaBuyHistoryApi(Callback<std::vector<History>> callback)
    : IAPI("game/manaBuyHistory"), callback(std::move(callback)) {}

void ManaBuyHistoryApi::SetResponse(const Json& api_data) {
  callback(Reply::ToList(api_data["history"].Items(), [](const Json& purchase) {
    return History{.purchase_time = Reply::ToDate(purchase["purchase_time"]),
                   .name = purchase.String("product_name"),
                   .charge_mana = purchase.Int("charge_mana"),
                   .free_mana = purchase.Int("free_mana"),
                   .from_dedo_id_flag = purchase.Bool("from_dedo_id_flag")};
  }));
}

// ---- purchases with items

void PurchaseApi::StoreGoods(const Json& reply) {
  DataManager& store = Store();
  store.my_item->UpdateItemInfo(reply);
  // Appends to the vector that the copies share. Giving this record a new vector instead would
  // leave the other copies looking at the old one.
  std::ranges::copy(Reply::IdsOf(reply, "warning_code"), std::back_inserter(*warning_code));
  store.present_info->UpdateFromReply(reply);
}

// The body says how much of the paying item the whole purchase uses, not the price of one set: 3
// sets at 50 of item 42 give {"42": 150}. One factor is widened first, so 100000 sets at 30000
// give 3000000000, which wouldn't fit in a 32-bit int.
ItemBuyApi::ItemBuyApi(ItemShopSetId id, int count, ItemID item_id, int single_price)
    : PurchaseApi("game/itemBuy",
                  Json::Object({{"shop_item_id", id},
                                {"count", count},
                                {"use_item_ids", Json::Object({{KeyOf(item_id), int64_t(count) * single_price}})}}),
                  dont_show_popup) {}

void ItemBuyApi::SetResponse(const Json& api_data) {
  DataManager& store = Store();
  StoreGoods(api_data);
  store.item_shop_info->UpdateShopInfo(api_data);
  const bool hasCards = api_data.Has("character_cards") && !api_data["character_cards"].Members().empty();
  if (hasCards) store.my_card->AddCard(api_data["character_cards"]);
  store.item_shop_result_cards = ItemShopResultCards(api_data);
  // Bought cards are in my_card by now in either case; only the album depends on the show. With
  // cards to show it is left alone here, without them it is updated at once.
  const bool areShown = !store.item_shop_result_cards->GetCardList().empty();
  // The show adds them itself, so that it can mark them as "NEW".
  if (hasCards && !areShown) store.my_card->UpdateCardAlbum();
  ReceivedRewards::UpdateParams(api_data);
}

ArchiveItemBuy::ArchiveItemBuy(ArchiveShopItemId archiveShopItemId, int count)
    : PurchaseApi("game/archiveItemBuy",
                  Json::Object({{"archive_shop_item_id", archiveShopItemId}, {"count", count}})) {}

void ArchiveItemBuy::SetResponse(const Json& api_data) {
  DataManager& store = Store();
  store.user_archive_shop_info->UpdateArchiveShopInfo(api_data["archive_shop"]);
  if (api_data.Has("character_cards")) ReceivedRewards::AddCardsAndAlbum(api_data["character_cards"]);
  StoreGoods(api_data);
  ReceivedRewards::StoreOverflowWithNotice(api_data);
}

SpecialVoiceBuyAPI::SpecialVoiceBuyAPI(int special_voice_shop_id)
    : IAPI("game/specialVoiceBuy", Json::Object({{"special_voice_shop_id", special_voice_shop_id}})) {}

void SpecialVoiceBuyAPI::SetResponse(const Json& api_data) {
  Store().my_item->UpdateItemInfo(api_data);
  Store().special_voice_info->AddSpecialVoiceInfo(api_data);
}

// ---- trading and using items

static Json TradeBody(const std::map<ItemID, int>& trade_items) {
  // With nothing to trade the body has no trade_items at all; {12: 3, 15: 1} gives {"trade_items":
  // {"12": 3, "15": 1}}.
  if (trade_items.empty()) return {};
  Json items;
  for (const auto& [id, count] : trade_items) items.Set(KeyOf(id), count);
  return Json::Object({{"trade_items", items}});
}

ItemTradeAPI::ItemTradeAPI(const std::map<ItemID, int>& trade_items) : IAPI("game/itemTrade", TradeBody(trade_items)) {}

void ItemTradeAPI::SetResponse(const Json& api_data) {
  Store().my_item->UpdateItemInfo(api_data);
  ReceivedRewards::StoreOverflowWithNotice(api_data, "エン");
}

constexpr std::string_view recoverPath = "game/staminaRecover";

// The type tells the three kinds of recovery apart, as they share one path. The argument's C++
// type picks the constructor: 1 asks for one MP, but true asks for all TP, so a count must not
// turn into a bool on its way here.
StaminaRecoverApi::StaminaRecoverApi(ItemID id, int count)
    : IAPI(recoverPath, Json::Object({{"type", 1}, {"item", id}, {"count", count}})) {}
StaminaRecoverApi::StaminaRecoverApi(int mp_count) : IAPI(recoverPath, Json::Object({{"type", 2}, {"mp", mp_count}})) {}
StaminaRecoverApi::StaminaRecoverApi(bool) : IAPI(recoverPath, Json::Object({{"type", 3}})) {}

void StaminaRecoverApi::SetResponse(const Json& api_data) {
  DataManager& store = Store();
  store.main_info->UpdateParamData(api_data["params"]);
  store.my_item->UpdateItemInfo(api_data);
}

}  // namespace Manager
