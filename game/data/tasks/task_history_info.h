// TaskHistoryInfo: the rewards of tasks that the player has received, newest first.
#pragma once

#include "core/date_time.h"
#include "data/items/rewards.h"

namespace Manager {

enum class IraiTab : int32_t;

class TaskHistoryInfo {
 public:
  struct Info {
    IraiTab tab{};
    std::string title;
    RewardInfo reward;
    DateTime receiveTime;
  };

  TaskHistoryInfo() = default;
  explicit TaskHistoryInfo(const Json& data);
  static Info ParseTaskHistoryInfo(const Json& data);

  void AddTaskReceiveHistories(const std::vector<Info>& data);  // data has the oldest first
  const std::vector<Info>& GetTaskReceiveHistories() const { return histories; }

 private:
  std::vector<Info> histories;
};

}  // namespace Manager
