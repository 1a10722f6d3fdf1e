#include "net/profile_api.h"

#include "core/json.h"

namespace Manager {

FollowUpdateApi::FollowUpdateApi(const std::vector<std::string>& follow, const std::vector<std::string>& remove,
                                 bool flag_id, bool flag_name)
    : IAPI("game/followUpdate", Json::Object({{"follow", follow},
                                              {"remove", remove},
                                              {"searchable_nickname", flag_name},
                                              {"searchable_id", flag_id}})) {}

}  // namespace Manager
