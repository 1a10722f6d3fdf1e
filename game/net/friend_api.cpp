/*
 * Builds the requests for following and finding players and passes the replies to the store.
 * Searches and suggestions share FriendInfo's UpdateSearch, told apart by its flag, while the
 * training friends go to training_friend_info.
 */
#include "net/friend_api.h"

#include "core/json.h"
#include "data/data_manager.h"
#include "data/social/friend_info.h"

namespace Manager {

// Both flags are bool, so swapped arguments would compile unnoticed: the id flag comes first here,
// though the body lists the nickname first.
FollowUpdateApi::FollowUpdateApi(const std::vector<std::string>& follow, const std::vector<std::string>& remove,
                                 bool flag_id, bool flag_name)
    : IAPI("game/followUpdate", Json::Object({{"follow", follow},
                                              {"remove", remove},
                                              {"searchable_nickname", flag_name},
                                              {"searchable_id", flag_id}})) {}

void FollowUpdateApi::SetResponse(const Json& api_data) { Store().FriendInfo->RemoveDeletedUser(api_data); }

// An empty text leaves its key out, so the body names just the criteria in use.
static Json SearchBody(std::string_view unique_id, std::string_view player_name) {
  Json body;
  if (!unique_id.empty()) body.Set("friend_id", unique_id);
  if (!player_name.empty()) body.Set("player_name", player_name);
  return body;
}

UserSearchApi::UserSearchApi(std::string_view unique_id, std::string_view player_name)
    : IAPI("game/userSearch", SearchBody(unique_id, player_name)) {}

void UserSearchApi::SetResponse(const Json& api_data) { Store().FriendInfo->UpdateSearch(api_data["result"], false); }

void UserSuggestApi::SetResponse(const Json& api_data) { Store().FriendInfo->UpdateSearch(api_data["result"], true); }

void TrainingFriendListApi::SetResponse(const Json& api_data) { Store().training_friend_info->SetInfo(api_data); }

}  // namespace Manager
