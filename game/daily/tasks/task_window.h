// TaskWindow: the player's tasks by tab, the parts of a task, and the rewards that were received.
#pragma once

#include "data/tasks/irai_info.h"
#include "shell/daily_parts.h"

class Text;
class Z8TabButton;

namespace Home {

class TaskHistoryList;

// Returns the tasks that a tab lists, in the order of its rows. Parts of other tasks aren't listed, nor are tasks whose
// time is over.
Manager::IraiInfo::Tasks ListedTasks(Manager::IraiTab tab);

class TaskWindow : public HomePage {
 public:
  void OpenWindow();
  const Ref<Object>& GetBackButtonRectTransform() const { return closeButton; }
  static void Describe(Description& d);

 private:
  using TaskState = Manager::IraiInfo::Info;
  enum class View { Tasks, History, Children };

  void InitTaskWindow();
  void OnTabButton(int tabId);
  void OnBackButton();
  void OnHistoryButton();
  void OnGetAllButton();
  void OnGoButton(const TaskState& task);
  void OpenRewardItemWindow(const TaskState& task);
  void OpenChildTaskWin(const TaskState& parent);
  void OnClosed() override;

  Task<> Collect(std::string unique_id);
  Task<> FetchHistory();
  void ShowErrorWindow();
  Manager::IraiInfo::Tasks Collectable() const;

  void Show(View next);
  void Refresh();
  void ShowTabs();
  void ShowTasks(const Manager::IraiInfo::Tasks& tasks);

  Ref<Text> titleText, taskHistoryButtonText, parentChildTaskTitleText;
  Ref<Object> closeButton, tabStrip, taskList, controllerParent, getAllButton, buttonMaskObject;
  Ref<Object> noTaskText, noTaskHistoryText, historyCaption;
  std::vector<Ref<Z8TabButton>> tabs;  // the first is for beginners
  std::vector<Ref<Object>> tabBadges, tabMaskObjs;
  Ref<TaskHistoryList> history;

  View view = View::Tasks;
  Manager::IraiTab activeTab{};
  std::string activeUniqueId;  // the task whose parts are shown
  bool isNewUser = false;      // the player may only use the beginners' tab
  bool hasHistory = false;     // the history is fetched once; rewards received later are added to it
  Work request;
};

}  // namespace Home
