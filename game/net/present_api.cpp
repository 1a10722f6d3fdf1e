/*
 * Receives one present or all of them, updates the box, the items, the cards and the player's
 * parameters, and then reports what was received and what was left. The callback comes last, so it
 * finds the store up to date.
 */
#include "net/present_api.h"

#include "data/data_manager.h"
#include "data/home/present_info.h"
#include "data/items/my_item.h"
#include "data/items/reward_sums.h"
#include "data/reply.h"
#include "net/received_rewards.h"

namespace Manager {

constexpr std::string_view receivePath = "game/presentReceive";

PresentReceiveApi::PresentReceiveApi(PresentId id, GetCallback callback)
    : IAPI(receivePath, Json::Object({{"present_id", id}})), get_present_callback(std::move(callback)) {}

PresentReceiveApi::PresentReceiveApi(GetCallback callback)
    : IAPI(receivePath), get_present_callback(std::move(callback)) {}

void PresentReceiveApi::SetResponse(const Json& api_data) {
  DataManager& store = Store();
  const std::vector<int> opened = Reply::ToList(api_data["opened_presents"]);
  std::vector<RewardInfo> left;
  // The reply has only the ids of the presents that were left, so their rewards are looked up in
  // the stored box, before UpdatePresentInfo changes it.
  for (const PresentId id : Reply::ToList<PresentId>(api_data["unopened_presents"])) {
    const auto present = store.present_info->GetInfoById(id);
    std::ranges::copy(present->rewardGroup.info, std::back_inserter(left));
  }
  std::vector<RewardInfo> received = ReceivedRewards::Parse(api_data["received_items"].Items());

  store.present_info->UpdatePresentInfo(opened);
  store.my_item->UpdateItemInfo(api_data);
  ReceivedRewards::AddCardsAndAlbum(api_data["character_cards"]);
  ReceivedRewards::UpdateParams(api_data);
  get_present_callback(std::move(received), SumsOfEachKind(left));
}

}  // namespace Manager
