/*
 * Carries the replies of the welcome campaign over into the stored welcome info. Its beginner and
 * veteran parts may each be absent, and a reply that concerns an absent part then skips it.
 */
#include "net/welcome_api.h"

#include "data/data_manager.h"
#include "data/home/present_info.h"
#include "data/items/my_item.h"
#include "data/reply.h"
#include "data/social/welcome_info.h"

namespace Manager {

void WelcomeInfoAPI::SetResponse(const Json& api_data) {
  WelcomeInfo& welcome = *Store().welcome_info;
  // Cleared first, so that a reply without "user" leaves nothing from an earlier one.
  welcome = {};
  if (api_data.Has("user")) welcome = WelcomeInfo(api_data["user"]);
}

WelcomeCodePublishAPI::WelcomeCodePublishAPI(int recommend_chapter_id)
    : IAPI("game/welcomeCodePublish", Json::Object({{"recommend_chapter_id", recommend_chapter_id}})) {}

void WelcomeCodePublishAPI::SetResponse(const Json& api_data) {
  if (auto& veteran = Store().welcome_info->veteranWelcomeInfo) veteran->UpdateWelcomeCode(api_data);
}

WelcomeCodeSearchAPI::WelcomeCodeSearchAPI(std::string_view welcome_code)
    : IAPI("game/welcomeCodeSearch", Json::Object({{"welcome_code", welcome_code}})) {}

void WelcomeCodeSearchAPI::SetResponse(const Json& api_data) {
  searchVeteranUser = Store().FriendInfo->CreateFriendInfo(api_data["veteran_user"], false);
}

void WelcomeAcceptAPI::SetResponse(const Json& api_data) {
  DataManager& store = Store();
  auto& beginner = store.welcome_info->beginnerWelcomeInfo;
  if (beginner) beginner->UpdateAcceptCode(api_data);
  auto rewards = Reply::ToList(Reply::ItemsOf(api_data, "received_items"), DataManager::ParseRewardInfo);
  // The items are updated even without beginner info.
  store.my_item->UpdateItemInfo(api_data);
  // One flag decides both whether the present box is updated and what the beginner info is told
  // about the rewards.
  const bool hasOverflow = !Reply::ItemsOf(api_data, "item_max_presents").empty();
  if (hasOverflow) store.present_info->UpdateFromReply(api_data);
  if (beginner) beginner->UpdateInviteRewardStatus(std::move(rewards), hasOverflow);
}

}  // namespace Manager
