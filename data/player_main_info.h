// The player: what the home screen and the profile show of them.
#pragma once

#include "data/ids.h"

namespace Manager {

struct PlayerMainInfo {
  BgmId bgm_id{};  // the music of their home; none: the usual one
  bool is_searchable_id = true, is_searchable_nickname = true;  // by other players
  int user_type_code = 0;
  bool isOldPlayer = false;  // they are back after a week or more

  void CheckOldPlayer(DateTime lastLogin);  // Min: this is the first
};

}  // namespace Manager
