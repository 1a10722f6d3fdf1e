// The player's own record: names, ids and choices of the profile.
#pragma once

#include "core/date_time.h"
#include "data/ids.h"

namespace Manager {

struct PlayerMainInfo {
  std::string FirstName, LastName, NickName;
  std::string friend_id, transfer_id;
  int birth_day = 0, birth_month = 0;  // 0: not set
  GenderId gender_id = GenderId::women;
  ShougouId title_id{}, title_id2{};
  DateTime play_start_day;
};

}  // namespace Manager
