#include "data/social/friend_info.h"

#include "data/data_manager.h"
#include "data/player_main_info.h"
#include "net/api_manager.h"
#include "net/profile_api.h"

namespace Manager::HomeData {

void FriendInfo::UpdateFriendApi(Callback<> callback, bool forcePost) {
  const bool hasChanged = !need_to_add_follow.empty() || !need_to_remove_follow.empty();
  if (!hasChanged && !forcePost) {
    if (callback) callback();
    return;
  }
  const PlayerMainInfo& player = *DataManager::Instance()->main_info;
  ApiManager::Instance()->Post(
      FollowUpdateApi(std::exchange(need_to_add_follow, {}), std::exchange(need_to_remove_follow, {}),
                      player.is_searchable_id, player.is_searchable_nickname),
      std::move(callback));
}

}  // namespace Manager::HomeData
