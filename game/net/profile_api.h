// The player's public profile, and whom they follow.
#pragma once

#include "net/iapi.h"

namespace Manager {

struct FollowUpdateApi : IAPI {
  // The flags: others may find the player by their id, or by their name.
  FollowUpdateApi(const std::vector<std::string>& follow, const std::vector<std::string>& remove, bool flag_id,
                  bool flag_name);
};

}  // namespace Manager
