/*
 * Builds the list of received task rewards from a reply and later puts new ones in front.
 */
#include "data/tasks/task_history_info.h"

#include "data/data_manager.h"
#include "data/reply.h"

namespace Manager {

// Keeps the order of the reply, which therefore has to be newest first already.
TaskHistoryInfo::TaskHistoryInfo(const Json& data)
    : histories(Reply::ToList(Reply::ItemsOf(data, "task_present_received_history"), ParseTaskHistoryInfo)) {}

TaskHistoryInfo::Info TaskHistoryInfo::ParseTaskHistoryInfo(const Json& data) {
  return {.tab = IraiTab(data.Int("tab")),
          .title = data.String("title"),
          .reward = DataManager::ParseRewardInfo(data["received_item"]),
          .receiveTime = Reply::ToDate(data["received_date"])};
}

void TaskHistoryInfo::AddTaskReceiveHistories(const std::vector<Info>& data) {
  // The reverse iterators flip the new entries: adding [a, b] to [c] gives [b, a, c].
  histories.insert(histories.begin(), data.rbegin(), data.rend());
}

}  // namespace Manager
