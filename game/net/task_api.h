// The player's tasks.
#pragma once

#include "net/iapi.h"

namespace Manager {

struct RewardInfo;

// Takes the reward of a task "TASK#NUMBER", or of all tasks for an empty id.
struct TaskPresentReceive : IAPI {
  using GetCallback = std::function<void(std::vector<RewardInfo>, bool hasOverflow)>;
  TaskPresentReceive(std::string_view unique_id, GetCallback get_callback);
  void SetResponse(const Json& api_data) override;

 private:
  std::string task;
  GetCallback get_callback;
};

struct TaskPresentReceiveHistory : IAPI {
  TaskPresentReceiveHistory() : IAPI("game/taskPresentReceivedHistory") {}
  void SetResponse(const Json& api_data) override;
};

}  // namespace Manager
