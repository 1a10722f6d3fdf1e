// The players whom this one follows, and those whose cards can be borrowed for a training run.
#pragma once

#include "engine/callback.h"

namespace Manager::HomeData {

class FriendInfo {
 public:
  // Sends what has changed since the last time; forced, also when nothing has.
  void UpdateFriendApi(Callback<> callback, bool forcePost);

  std::vector<std::string> need_to_add_follow, need_to_remove_follow;  // by their public ids
};

struct TrainingFriendInfo {
  std::vector<std::string> list;
  void ResetList() { list.clear(); }  // the next who asks for it fetches it anew
};

}  // namespace Manager::HomeData
