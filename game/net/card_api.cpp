/*
 * Sells cards, uses them up to strengthen another, and adds card slots, then brings the data store
 * in line with the server's reply. Selling and strengthening share StoreRemoval, which drops the
 * cards that the reply lists and updates what depends on them. Their callbacks run inside
 * SetResponse, once the cards and items in the store are up to date.
 */
#include "net/card_api.h"

#include "data/campaigns/voice_campaign_info.h"
#include "data/cards/my_card.h"
#include "data/cards/removed_card_info.h"
#include "data/data_manager.h"
#include "data/house/room_records.h"
#include "data/items/my_item.h"
#include "data/player/player_main_info.h"
#include "data/reply.h"
#include "data/training/user_training_data.h"
#include "net/received_rewards.h"

namespace Manager {

// rowId must belong to a card in the store, since its entry is read unchecked. The kind has to be
// read before DeleteCards removes that entry. Of two cards of one kind, removing the first ends at
// the early return; only the second adds the kind to removeCardInfo and takes it off in the rooms.
static void RemoveCard(int rowId) {
  MyCard& cards = *Store().my_card;
  const CardId kind = cards.GetCardInfo(rowId)->card_id;
  cards.DeleteCards(std::array{rowId});
  cards.WakareChangedCard(rowId);
  if (!cards.GetHasCard(kind).empty()) return;
  Store().removeCardInfo->Add(kind);
  Store().room_chara_info->TakeOff(kind);
}

// Removes the sold or used cards from the store, and returns their row ids.
static std::vector<int> StoreRemoval(const Json& reply, std::string_view member) {
  // The reply decides which cards go, not the list that was sent.
  const std::vector<int> rowIds = Reply::ToList(reply[member]);
  for (const int rowId : rowIds) RemoveCard(rowId);
  Store().my_item->UpdateItemInfo(reply);
  UserTrainingData& training = *Store().user_training_data;
  // The current ids serve as fallbacks, so a reply that doesn't name a new home or lend card
  // leaves them as they are.
  training.home_card_id = reply.Int("home_card_id", training.home_card_id);
  training.lend_card_id = reply.Int("lend_card_id", training.lend_card_id);
  return rowIds;
}

TrainingCardSellApi::TrainingCardSellApi(const std::vector<int>& sell_ids, SoldCallback callback)
    : IAPI("game/trainingCardSell", Json::Object({{"cards", sell_ids}})), sold_ids_call_back(std::move(callback)) {}

void TrainingCardSellApi::SetResponse(const Json& api_data) {
  const std::vector<int> sold = StoreRemoval(api_data, "sold_cards");
  ReceivedRewards::StoreOverflowWithNotice(api_data);
  sold_ids_call_back(sold);
}

static Json GrowthBody(int target, const std::vector<int>& materials, const OrderedMap<ItemID, int>& items) {
  Json body = Json::Object({{"target_card_id", target}, {"cards", materials}});
  Json counts = Json::Object();
  // Items are keyed by id as text: three of item 12 become {"12": 3}. ItemID::none gets the key
  // "none" instead of its number.
  for (const auto& [id, count] : items) counts.Set(id == ItemID::none ? "none" : std::to_string(int(id)), count);
  if (!items.empty()) body.Set("items", counts);
  return body;
}

// With dont_retry, a lost connection leads home with error 1101, and the player isn't offered
// another attempt.
TrainingCardPowerUpApi::TrainingCardPowerUpApi(int target_row_id, const std::vector<int>& sell_ids,
                                               const OrderedMap<ItemID, int>& items, GrownCallback callback)
    : IAPI("game/trainingCardGrow", GrowthBody(target_row_id, sell_ids, items), dont_retry | dont_show_popup),
      sold_ids_call_back(std::move(callback)) {}

void TrainingCardPowerUpApi::SetResponse(const Json& api_data) {
  const std::vector<int> used = StoreRemoval(api_data, "used_cards");
  Store().my_card->UpdateCardFull(api_data["target_card"]);
  // great_success has no fallback: without it, a JsonError ends the method before the callback
  // runs, though the cards have already been updated.
  sold_ids_call_back(used, api_data.Bool("great_success"));
  VoiceCampaign::VoiceCampaignInfo::CheckTaskUpdate(api_data);
}

TrainingCardSlotAddApi::TrainingCardSlotAddApi(int count)
    : IAPI("game/trainingCardSlotAdd", Json::Object({{"count", count}})) {}

void TrainingCardSlotAddApi::SetResponse(const Json& api_data) {
  Store().my_item->UpdateItemInfo(api_data);
  Store().main_info->UpdateTrainingMaxCard(api_data);
}

// Logs show this request by its path, which says Character where the class says Card.
MissionCardSlotAddApi::MissionCardSlotAddApi(int count)
    : IAPI("game/missionCharacterSlotAdd", Json::Object({{"count", count}})) {}

void MissionCardSlotAddApi::SetResponse(const Json& api_data) {
  Store().my_item->UpdateItemInfo(api_data);
  Store().main_info->UpdateMissionMaxCard(api_data);
}

}  // namespace Manager
