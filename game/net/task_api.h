// The player's tasks.
#pragma once

#include "net/iapi.h"

namespace Manager {

struct RewardInfo;

// Takes the reward of a task, or of all tasks for an empty id. A unique_id such as "3#1" consists of the id of a group
// of tasks and the task's number in it.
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
