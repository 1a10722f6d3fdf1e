// The player: what the home screen and the profile show of them.
#pragma once

#include "data/ids.h"

namespace Manager {

struct PlayerMainInfo {
  BgmId bgm_id{};  // the music of their home; none: the usual one
};

}  // namespace Manager
