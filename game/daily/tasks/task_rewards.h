// Looking at a task's rewards and collecting them, for the task window and the campaigns.
#pragma once

#include "data/tasks/irai_info.h"
#include "framework/windows/passing_window.h"
#include "shell/daily_parts.h"

class Text;

namespace Home {

bool IsPastDeadline(const Manager::IraiInfo::Info& task, DateTime now);  // false if the task has no deadline

// When to tell that rewards went to the present box: always, or only if nothing else was received.
enum class OverflowNotice { Always, OnlyWithoutRewards };

// Collects a task's rewards, or those of all tasks if the id is empty, and shows what arrived below windowParent. Ends
// when the player has closed those windows. Returns false if nothing was received; a dialog has said why.
Task<bool> CollectTask(std::string unique_id, Ref<Object> windowParent, OverflowNotice notice = OverflowNotice::Always);
Task<> OpenUpperLimitWindow();  // says that rewards went to the present box. Ends when the player has closed it

// A task's description and its first rewards.
class TaskRewardItemWindow : public PassingWindow {
 public:
  // Fills the window, and opens it. itemLimit: how many rewards it shows at most.
  void InitTaskRewardItemWindow(const Manager::IraiInfo::Info& info, int itemLimit = 2);
  static void Describe(Description& d);

 private:
  Ref<Text> descriptionText;
  Ref<Object> rewardItemParent;
};

}  // namespace Home
