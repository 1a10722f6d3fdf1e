// Following and finding other players. FriendInfo and TrainingFriendInfo post these, and take their replies.
#pragma once

#include "net/iapi.h"

namespace Manager {

struct FollowUpdateApi : IAPI {
  // follow, remove: ids of players. flag_id, flag_name: whether others may find the player by their id or name.
  FollowUpdateApi(const std::vector<std::string>& follow, const std::vector<std::string>& remove, bool flag_id,
                  bool flag_name);
  void SetResponse(const Json& api_data) override;
};

struct UserSearchApi : IAPI {
  UserSearchApi(std::string_view unique_id, std::string_view player_name);  // searches by whichever isn't empty
  void SetResponse(const Json& api_data) override;
};

struct UserSuggestApi : IAPI {
  UserSuggestApi() : IAPI("game/userSuggest") {}
  void SetResponse(const Json& api_data) override;
};

struct TrainingFriendListApi : IAPI {
  TrainingFriendListApi() : IAPI("game/trainingFriendList") {}
  void SetResponse(const Json& api_data) override;
};

}  // namespace Manager
