/*
 * Fills the rows of the task window and of its history. TaskProgressCard draws title and progress,
 * TaskController adds buttons, deadline and locks to it, and ParentTaskController wraps a
 * TaskController below a banner. The rows decide only what is visible; a tap goes to the handlers
 * that the window passed in, together with a copy of the task. History rows are reused for other
 * entries, while the window with an entry's details is filled once.
 */
#include "daily/tasks/task_rows.h"

#include "daily/tasks/task_button.h"
#include "daily/tasks/task_rewards.h"
#include "data/data_manager.h"
#include "framework/controls/z8_button.h"
#include "framework/lists/present_item.h"
#include "framework/objects.h"
#include "framework/windows/z8_window.h"
#include "resources/resource_manager.h"
#include "util/text.h"

using namespace Manager;

namespace Home {

static const KnownComponent<TaskHistoryList> knownTaskHistoryList;

// The tab's number is the index, so the names must follow the order of the enum. A number outside
// the array gives an empty name; a negative one does too, since it becomes huge as size_t.
std::string_view GetTabNameByIraiTab(IraiTab tab) {
  constexpr std::string_view names[] = {"", "デイリー", "ウィークリー", "メイン", "イベント", "", "初心者"};
  return size_t(tab) < std::size(names) ? names[size_t(tab)] : "";
}

// ---- tasks

void TaskProgressCard::ShowProgress(int progress, int goal, bool isDone) {
  countText->SetText(fmt::format("{0}/{1}", progress, goal));
  // Progress 3 of 4 fills 0.75 of the bar. A goal of 0 is raised to 1 to avoid dividing by zero,
  // and a finished task gets a full bar whatever its progress.
  barImage->SetFillAmount(isDone ? 1 : float(progress) / float(std::max(goal, 1)));
  if (!isDone) return;
  // Nothing puts the former sprites back, so a card that has shown a finished task can't be reused
  // for one in progress.
  barImage->SetSprite(completeBarSprite);
  backgroundImage->SetSprite(clearBackgroundSprite);
}

void TaskProgressCard::Describe(Description& d) {
  using T = TaskProgressCard;
  d.Members<&T::titleText, &T::countText, &T::backgroundImage, &T::barImage, &T::clearBackgroundSprite,
            &T::completeBarSprite>();
}

void TaskController::InitTaskController(const IraiInfo::Info& info, TaskHandler goButtonAction,
                                        TaskHandler taskButtonAction) {
  constexpr int TITLE_LIMIT_TEXT_COUNT = 20, TITLE_FONT_SIZE_MAX = 25, TITLE_FONT_SIZE_MIN = 21;
  DataManager& store = Store();
  const IraiTable::Info& task = store.irai_table->GetInfo(info.unique_id);
  // Covers both complete and received, since each status other than doing counts as done.
  const bool isDone = info.status != IraiStatus::doing;
  const bool isLate = IsPastDeadline(info, store.GetAcutalServerTime());

  titleText->SetText(task.title);
  // The text must be set before its letters are counted. A title of 20 letters keeps size 25, and
  // one of 21 letters gets size 21.
  titleText->SetFontSize(titleText->LetterCount() > TITLE_LIMIT_TEXT_COUNT ? TITLE_FONT_SIZE_MIN : TITLE_FONT_SIZE_MAX);
  ShowProgress(info.progress, task.complete_count, isDone);
  // Wraps the text that ShowProgress has just written, so it must come after that call.
  if (isDone) countText->SetText("<color=#ff1568>" + countText->GetText() + "</color>");
  completeObject->SetActive(isDone);
  if (const auto& rewards = store.reward_group_table->GetInfo(task.reward_group_id()).info; !rewards.empty())
    AddRewardIcon(rewards.front(), *itemParent, 0.95f);
  // limitDateText has two uses: the time left if there is a deadline, or what opens the button if
  // there is none. The opposite tests of day_count keep them from overwriting each other.
  if (info.day_count != DateTime::Min && !isLate) StartTask(ShowTimeLeft(limitDateText, info.day_count));

  const TaskButton::Status go = TaskButton::ButtonStatus(task.type);
  const bool isLocked = !isDone && go.exists && !go.isEnabled;
  if (isLocked && info.day_count == DateTime::Min) limitDateText->SetText(TaskButton::OpenedBy(task.type));
  // At most one of three shows: the mask for a locked task, the go button for an enabled one, the
  // receive button for a finished one. If the type has no go button, an unfinished task shows none
  // of them.
  goButtonMask->object.SetActive(isLocked);
  goButtonMask->OnClick.Add(*this, [type = task.type] { TaskButton::ExplainLock(type); });
  goButton->object.SetActive(!isDone && go.isEnabled);
  get_button->object.SetActive(isDone);
  // During Home's tour a finished task shows its receive button, but covered.
  getButtonMask->SetActive(isDone && TaskButton::IsOnTour());
  getButtonText->SetText(info.status == IraiStatus::complete ? "受け取る" : "<size=21>受け取り済み</size>");
  // The handlers keep their own copy of info, because the caller's list may be gone by the time of
  // the tap.
  taskButton->OnClick.Add(*this, [info, taskButtonAction] { taskButtonAction(info); });
  // Both buttons run the same handler, which has to tell going from receiving by the task's
  // status.
  for (const auto& button : {goButton, get_button})
    button->OnClick.Add(*this, [info, goButtonAction] { goButtonAction(info); });

  // A task that was completed but not collected in time isn't covered, so a tap can still reach
  // the handler and be answered there.
  const bool isOver = info.status == IraiStatus::received || (!isDone && isLate);
  taskMask->SetActive(isOver);
  if (isOver) taskButton->SetClickSe(CommonSE::none);
}

void TaskController::Describe(Description& d) {
  using T = TaskController;
  TaskProgressCard::Describe(d);
  d.Members<&T::taskButton, &T::goButton, &T::get_button, &T::limitDateText, &T::getButtonText, &T::itemParent,
            &T::completeObject, &T::getButtonMask, &T::goButtonMask, &T::taskMask>();
}

void ParentTaskController::Init(int parent_id, const IraiInfo::Info& info, TaskHandler goButtonAction,
                                TaskHandler taskButtonAction, TaskHandler defineAction) {
  // The parent's number picks the banner: 12 loads "oyairai_banner_12".
  bannerImg->SetSprite(ResourceManager::Instance()->GetSpriteDirect(fmt::format("oyairai_banner_{}", parent_id)));
  defineButton->OnClick.Add(*this, [info, defineAction] { defineAction(info); });
  // The mark tells that a task below this parent is complete, which the parent's own row doesn't
  // show.
  bikkuriObj->SetActive(Store().irai_info->HasCompleteTaskByParentId(info.unique_id, parent_id));
  task->InitTaskController(info, std::move(goButtonAction), std::move(taskButtonAction));
}

void ParentTaskController::Describe(Description& d) {
  using T = ParentTaskController;
  d.Members<&T::defineButton, &T::bannerImg, &T::bikkuriObj, &T::task>();
}

// ---- the history

void TaskHistory::Init(const FuncList& funcList) { detailButton->OnClick.Add(Calls(funcList, 0)); }

void TaskHistory::Show(const TaskHistoryInfo::Info& entry) {
  title->SetText(NameAndCountOf(entry.reward));
  description->SetText(fmt::format("{}依頼達成報酬です。", GetTabNameByIraiTab(entry.tab)));
  // The row may still hold the icon of the entry it showed before; without this, icons would pile
  // up.
  DestroyChildren(*itemParent);
  AddRewardIcon(entry.reward, *itemParent, 0.9f);
}

void TaskHistory::Describe(Description& d) {
  using T = TaskHistory;
  LoopContent::Describe(d);
  d.Members<&T::title, &T::description, &T::detailButton, &T::itemParent>();
}

void TaskHistoryInfoWin::OpenWindow(const TaskHistoryInfo::Info& entry) {
  title->SetText(NameAndCountOf(entry.reward));
  description->SetText(fmt::format("{}依頼「{}」の達成報酬です。", GetTabNameByIraiTab(entry.tab), entry.title));
  receiveTimeText->SetText(Util::ConvertZ8DateTimeLong(entry.receiveTime));
  AddRewardIcon(entry.reward, *itemParent);
  window->Open();
}

void TaskHistoryInfoWin::Describe(Description& d) {
  using T = TaskHistoryInfoWin;
  PassingWindow::Describe(d);
  d.Members<&T::title, &T::description, &T::receiveTimeText, &T::itemParent>();
}

}  // namespace Home
