/*
 * Runs the task window with its three views: the tasks of a tab, the children of one parent task,
 * and the history of received rewards. Show switches the view and ends in Refresh, which rebuilds
 * the lists from the store, so a change of data or tab needs just a Refresh. Taps in the rows come
 * back through the handlers made in ShowTasks. `request` holds the running exchange with the
 * server, and further collecting or fetching waits until it has ended. After collecting, the
 * window refreshes, or starts afresh if the player has stopped being a beginner.
 */
#include "daily/tasks/task_window.h"

#include "daily/tasks/task_button.h"
#include "daily/tasks/task_rewards.h"
#include "daily/tasks/task_rows.h"
#include "data/data_manager.h"
#include "data/master/server_now.h"
#include "framework/controls/z8_tab_button.h"
#include "framework/objects.h"
#include "framework/windows/dialog.h"
#include "net/task_api.h"
#include "tutorial/mini_tutorial_controller.h"

using namespace Manager;

namespace Home {

// tabs and tabBadges must be laid out in this order, with no more entries than here, since
// ShowTabs uses one index for all three. InitTaskWindow also relies on the beginners' tab being
// first.
constexpr IraiTab tabOrder[] = {IraiTab::beginner, IraiTab::daily, IraiTab::weekly, IraiTab::achieve, IraiTab::event_};
constexpr size_t maxTaskHistoriesCount = 300;

static IraiInfo& Tasks() { return *Store().irai_info; }
static const IraiTable::Info& RowOf(std::string_view unique_id) { return Store().irai_table->GetInfo(unique_id); }

// Leaves out what is over, and tasks that belong to a parent, as those appear in the parent's own
// view. A parent that is over stays while one of its children is complete, because otherwise that
// reward couldn't be reached.
IraiInfo::Tasks ListedTasks(IraiTab tab) {
  IraiInfo::Tasks tasks = IraiInfo::SortIraiStatus(Tasks().GetTabIrai(tab), false);
  std::erase_if(tasks, [](const IraiInfo::Info& task) {
    const IraiTable::Info& row = RowOf(task.unique_id);
    const bool isOver = task.status == IraiStatus::received || IsPastDeadline(task, ServerNow());
    if (row.type != IraiType::parent_task) return isOver || row.parent_id != 0;
    return isOver && !Tasks().HasCompleteChildTask(row.parent_id);
  });
  return tasks;
}

// ---- opening and closing

void TaskWindow::OpenWindow() {
  // The history needs its handler before Show can hand it entries, so this is done once, ahead of
  // InitTaskWindow.
  history->Init({},
                {[this](TaskHistoryInfo::Info entry) { Instantiate<TaskHistoryInfoWin>(&object).OpenWindow(entry); }});
  InitTaskWindow();
  OpenPage();
}

// Also runs after an expired task was tapped and after the last beginner's task, so it must work
// on an open window too.
void TaskWindow::InitTaskWindow() {
  const bool isBeginner = Tasks().IsBeginner();
  isNewUser = Tasks().HasOnlyBeginnersTab();
  tabs.front()->object.SetActive(isBeginner);
  for (const Ref<Object>& mask : tabMaskObjs) mask->SetActive(isNewUser);
  // A beginner starts on the beginners' tab. For others an unset tab or the hidden beginners' tab
  // becomes daily, while a choice such as weekly is kept.
  if (isBeginner)
    activeTab = IraiTab::beginner;
  else if (activeTab == IraiTab{} || activeTab == IraiTab::beginner)
    activeTab = IraiTab::daily;
  Show(View::Tasks);
}

// The children's view lies above the list of tasks, so going back from it returns there instead of
// closing.
void TaskWindow::OnBackButton() { view == View::Children ? Show(View::Tasks) : Close(); }

void TaskWindow::OnClosed() {
  if (TaskButton::IsOnTour()) MiniTutorialController::SkipIfRunning();
}

// ---- the lists

void TaskWindow::Show(View next) {
  view = next;
  const bool isHistory = view == View::History;
  titleText->SetText(isHistory ? "受け取り履歴" : "依頼");
  taskHistoryButtonText->SetText(isHistory ? "依頼一覧へ" : "受け取り履歴");
  tabStrip->SetActive(view == View::Tasks);
  parentChildTaskTitleText->object.SetActive(view == View::Children);
  historyCaption->SetActive(isHistory);
  taskList->SetActive(!isHistory);
  getAllButton->SetActive(!isHistory);
  history->object.SetActive(isHistory);
  Refresh();
}

void TaskWindow::Refresh() {
  if (view == View::History) {
    auto entries = Store().task_history_info->GetTaskReceiveHistories();
    // Taking the smaller size keeps resize from adding empty entries: 120 stay 120, and 450 are
    // cut to the first 300.
    entries.resize(std::min(entries.size(), maxTaskHistoriesCount));
    noTaskHistoryText->SetActive(entries.empty());
    return history->RefreshInfoList(std::move(entries));
  }
  ShowTabs();
  // The button for collecting all is covered during the tour and when there is nothing to collect.
  buttonMaskObject->SetActive(TaskButton::IsOnTour() || Collectable().empty());
  if (view == View::Tasks) return ShowTasks(ListedTasks(activeTab));
  const IraiTable::Info& parent = RowOf(activeUniqueId);
  parentChildTaskTitleText->SetText(parent.title);
  // The parent is looked up again by its id, so the list is current even after a child was
  // collected.
  ShowTasks(IraiInfo::SortIraiStatus(Tasks().GetChildTaskInfoList(parent.parent_id), true));
}

void TaskWindow::ShowTabs() {
  const IraiInfo::Tasks collectable = Collectable();
  for (size_t i = 0; i < tabs.size(); ++i) {
    tabs[i]->SetTab(tabOrder[i] == activeTab);
    // A tab's badge shows if at least one task that can be collected belongs to it, whichever tab
    // is active.
    tabBadges[i]->SetActive(std::ranges::any_of(
        collectable, [i](const TaskState& task) { return RowOf(task.unique_id).tab == tabOrder[i]; }));
  }
}

void TaskWindow::ShowTasks(const IraiInfo::Tasks& tasks) {
  const TaskHandler go = [this](const TaskState& task) { OnGoButton(task); };
  const TaskHandler explain = [this](const TaskState& task) { OpenRewardItemWindow(task); };
  // Every refresh builds the rows anew, so no state may be kept in them.
  DestroyChildren(*controllerParent);
  for (const TaskState& task : tasks) {
    if (const IraiTable::Info& row = RowOf(task.unique_id); row.type == IraiType::parent_task)
      Instantiate<ParentTaskController>(controllerParent.Get())
          .Init(row.parent_id, task, go, explain, [this](const TaskState& parent) { OpenChildTaskWin(parent); });
    else
      Instantiate<TaskController>(controllerParent.Get()).InitTaskController(task, go, explain);
  }
  // Brings the list back to its start, since the former position may lie beyond a shorter list.
  controllerParent->SetAnchoredPosition({});
  noTaskText->SetActive(tasks.empty());
}

void TaskWindow::OnTabButton(int tabId) {
  const IraiTab tab{tabId};
  // For a new user the other tabs are masked, and this test refuses them as well.
  if (tab == activeTab || (isNewUser && tab != IraiTab::beginner)) return;
  activeTab = tab;
  Refresh();
}

void TaskWindow::OpenChildTaskWin(const TaskState& parent) {
  activeUniqueId = parent.unique_id;
  Show(View::Children);
}

void TaskWindow::OpenRewardItemWindow(const TaskState& task) {
  // A completed task whose deadline has passed still shows its rewards; an unfinished one doesn't.
  if (task.status == IraiStatus::received || (task.status == IraiStatus::doing && IsPastDeadline(task, ServerNow())))
    return;
  Instantiate<TaskRewardItemWindow>(&object).InitTaskRewardItemWindow(task);
}

void TaskWindow::OnHistoryButton() {
  if (view == View::History) return Show(View::Tasks);
  if (hasHistory) return Show(View::History);
  // The first visit has to load the history; later ones show it at once. The test keeps a second
  // tap from starting another request.
  if (!request.IsRunning()) request = StartTask(FetchHistory());
}

Task<> TaskWindow::FetchHistory() {
  // On failure hasHistory stays false, so the next tap tries again.
  if (!co_await PostAndWait(TaskPresentReceiveHistory())) co_return;
  hasHistory = true;
  Show(View::History);
}

// ---- going and collecting

IraiInfo::Tasks TaskWindow::Collectable() const {
  // New users see just the beginners' tab, so only its tasks count for the badges and for the
  // button that collects all.
  return isNewUser ? Tasks().GetCompleteBegginerTaskList() : Tasks().GetCompleteTaskList();
}

void TaskWindow::OnGoButton(const TaskState& task) {
  // One guard for both uses of the button: while a request runs, it neither leaves the window nor
  // collects a second time.
  if (request.IsRunning()) return;
  if (task.status != IraiStatus::complete) {
    const IraiTable::Info& row = RowOf(task.unique_id);
    // Types without a go button stop here, and the window stays open.
    if (!TaskButton::ButtonStatus(row.type).exists) return;
    TaskButton::TaskAction(row.type, row.value, row.value2);
    return Close();
  }
  // The deadline may have passed since the row was drawn, so it is checked against the server's
  // time before asking for the reward.
  if (IsPastDeadline(task, ServerNow())) return ShowErrorWindow();
  request = StartTask(Collect(task.unique_id));
}

void TaskWindow::OnGetAllButton() {
  if (request.IsRunning()) return;
  if (Collectable().empty()) return ShowErrorWindow();  // the tasks have ended while the button was shown
  request = StartTask(Collect(""));
}

Task<> TaskWindow::Collect(std::string unique_id) {
  // Collecting a single task mentions the present box only if nothing else arrived; collecting all
  // mentions it whenever something overflowed.
  const auto notice = unique_id.empty() ? OverflowNotice::Always : OverflowNotice::OnlyWithoutRewards;
  // Must be read before the request, because collecting can change the answer and the comparison
  // below needs the old one.
  const bool wasBeginner = Tasks().IsBeginner();
  if (!co_await CollectTask(unique_id, object, notice)) co_return;
  // After the last beginner's task, the beginners' tab is hidden and the others are unlocked.
  wasBeginner && !Tasks().IsBeginner() ? InitTaskWindow() : Refresh();
}

void TaskWindow::ShowErrorWindow() {
  // The callback rebuilds the window from the list of tasks, where expired ones are filtered out.
  Dialog::Notice("確認", "受け取り期限が過ぎている依頼があります", {*this, [this] { InitTaskWindow(); }}).Show();
}

void TaskWindow::Describe(Description& d) {
  using T = TaskWindow;
  PassingWindow::Describe(d);
  d.Members<&T::titleText, &T::taskHistoryButtonText, &T::parentChildTaskTitleText, &T::closeButton, &T::tabStrip,
            &T::taskList, &T::controllerParent, &T::getAllButton, &T::buttonMaskObject, &T::noTaskText,
            &T::noTaskHistoryText, &T::historyCaption, &T::tabs, &T::tabBadges, &T::tabMaskObjs, &T::history>();
  d.Members<&T::OnTabButton, &T::OnBackButton, &T::OnHistoryButton, &T::OnGetAllButton>();
}

}  // namespace Home
