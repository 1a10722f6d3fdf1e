/*
 * Keeps the player's tasks in dict by unique id and looks up their rows in IraiTable whenever a
 * tab, type or parent matters. Initialize replaces the tasks by those of a home reply, while
 * CheckIraiProgress merges in those of later replies and queues notices about them; both then
 * recompute the badge. Notices leave the queue one at a time, and showing_task_notice holds new
 * ones back until ShowNextTaskNotice runs again or the flag is reset. The list queries return
 * copies, so changing a result doesn't change the record.
 */
#include "data/tasks/irai_info.h"

#include "core/json.h"
#include "data/data_manager.h"
#include "data/master/server_now.h"
#include "data/player/player_main_info.h"
#include "data/tasks/irai_table.h"
#include "net/api_manager.h"
#include "net/task_api.h"

namespace Manager {

static const IraiTable::Info& DefinitionOf(const IraiInfo::Info& task) {
  return Store().irai_table->GetInfo(task.unique_id);
}

// ---- what the server says

IraiInfo::Info::Info(std::string unique_id, IraiStatus status, int progress, DateTime achieved_end_time,
                     DateTime end_time)
    : unique_id(std::move(unique_id)),
      status(status),
      progress(progress),
      day_count(status != IraiStatus::doing && end_time != DateTime::Min ? end_time : achieved_end_time) {}

// Replaces everything but the queued notices, which have to outlive a new home reply. The
// assignment also clears showing_task_notice, so the next batch can start the display again.
void IraiInfo::Initialize(const Json& user) {
  auto notices = std::move(notice_list);
  *this = {};
  // Gives notice_list a value in either case. IsInitialized tests just that, and without it
  // CheckIraiProgress would ignore its replies.
  notice_list = notices ? std::move(*notices) : std::deque<std::deque<NoticeIraiInfo>>();
  if (user.Has("tasks"))
    for (const Json& entry : user["tasks"].Items()) ParseAndAddInfo(entry);
  unachieved_event_task_count = user.Int("unachieved_event_task_count", 0);
  UpdateIsNew();
}

// Joins the two numbers into the key that IraiTable uses: task_id 12 and no 3 give "12#3". The
// dates default to DateTime::Min, which Info's constructor treats as no end_time and IsInTime as
// no end.
static IraiInfo::Info ParseTask(const Json& entry) {
  const auto date = [&](const char* key) { return DataManager::GetDateTimeFromJsonData(entry, key, DateTime::Min); };
  return {fmt::format("{}#{}", entry.Int("task_id"), entry.Int("no")), IraiStatus(entry.Int("status")),
          entry.Int("progress"), date("achieved_end_time"), date("end_time")};
}

// Overwrites a stored task with the same id. It leaves the badge alone, so a caller has to run
// UpdateIsNew after the last task, as Initialize does.
void IraiInfo::ParseAndAddInfo(const Json& entry) {
  Info task = ParseTask(entry);
  dict[task.unique_id] = std::move(task);
}

// Ids without a stored task are skipped. The badge is recomputed once, after all tasks have
// changed.
void IraiInfo::SetCompletedIrai(const std::vector<std::string>& opened_task_ids) {
  for (const std::string& id : opened_task_ids)
    if (Info* task = dict.Find(id)) task->status = IraiStatus::received;
  UpdateIsNew();
}

// ---- looking

IraiInfo::Tasks IraiInfo::Where(const std::function<bool(const Info&, IraiTab)>& isWanted) const {
  Tasks tasks;
  for (const auto& [id, task] : dict)
    if (isWanted(task, DefinitionOf(task).tab)) tasks.push_back(task);
  return tasks;
}

IraiInfo::Tasks IraiInfo::GetAllIrai() const {
  return Where([](const Info&, IraiTab) { return true; });
}

IraiInfo::Tasks IraiInfo::GetTabIrai(IraiTab wanted) const {
  return Where([wanted](const Info&, IraiTab tab) { return tab == wanted; });
}

// The last moment still counts: a task that ends at 04:00:00 is in time at 04:00:00, but not a
// second later.
static bool IsInTime(const IraiInfo::Info& task) {
  return task.day_count == DateTime::Min || task.day_count >= ServerNow();
}

// Whether the task's reward can be taken now.
static bool IsRipe(const IraiInfo::Info& task) { return task.status == IraiStatus::complete && IsInTime(task); }

// Leaves out the tasks of welcomeCP, but not those of voiceCP, although the badge ignores both.
IraiInfo::Tasks IraiInfo::GetCompleteTaskList() const {
  return Where([](const Info& task, IraiTab tab) { return tab != IraiTab::welcomeCP && IsRipe(task); });
}

IraiInfo::Tasks IraiInfo::GetCompleteBegginerTaskList() const {
  return Where([](const Info& task, IraiTab tab) { return tab == IraiTab::beginner && IsRipe(task); });
}

bool IraiInfo::HasCompeteBeginnerTask() const {
  return std::ranges::any_of(GetTabIrai(IraiTab::beginner),
                             [](const Info& task) { return task.status == IraiStatus::complete; });
}

int IraiInfo::CompleteTaskNum(bool isNewUser) const {
  return int((isNewUser ? GetCompleteBegginerTaskList() : GetCompleteTaskList()).size());
}

// Builds on GetCompleteTaskList, so a sibling whose time is over doesn't count. The task with the
// given id is skipped, because the question is about the others.
bool IraiInfo::HasCompleteTaskByParentId(std::string_view unique_id, int parent_id) const {
  return std::ranges::any_of(GetCompleteTaskList(), [&](const Info& task) {
    return task.unique_id != unique_id && DefinitionOf(task).parent_id == parent_id;
  });
}

IraiInfo::Tasks IraiInfo::GetChildTaskInfoList(int parent_id) const {
  Tasks tasks;
  for (const std::string& id : Store().irai_table->GetChildTaskInfoList(parent_id))
    if (const Info* task = dict.Find(id)) tasks.push_back(*task);
  return tasks;
}

// Unlike elsewhere, parts without an end don't count, nor those that end now.
bool IraiInfo::HasCompleteChildTask(int parent_id) const {
  // Read once, so that all parts are compared with the same moment.
  const DateTime now = ServerNow();
  return std::ranges::any_of(GetChildTaskInfoList(parent_id), [now](const Info& task) {
    return task.status == IraiStatus::complete && task.day_count > now;
  });
}

// Puts complete tasks first. Then follow, among the parts of a task, those in progress; in other lists, the task to
// link the account.
IraiInfo::Tasks IraiInfo::SortIraiStatus(Tasks iraiList, bool showChild) {
  const auto place = [showChild](const Info& task) {
    if (task.status == IraiStatus::complete) return 0;
    const bool isNext = task.status == IraiStatus::doing && (showChild || DefinitionOf(task).type == IraiType::DedoId);
    return isNext ? 1 : 2;
  };
  // The sort is stable, so tasks with the same place keep their order. With showChild, the
  // statuses received, doing, complete get the places 2, 1, 0 and come out as complete, doing,
  // received.
  std::ranges::stable_sort(iraiList, {}, place);
  return iraiList;
}

// False if the player has no beginner's tasks at all, so HasOnlyBeginnersTab is then false, too.
bool IraiInfo::IsBeginner() const {
  return std::ranges::any_of(GetTabIrai(IraiTab::beginner),
                             [](const Info& task) { return task.status != IraiStatus::received; });
}

bool IraiInfo::HasOnlyBeginnersTab() const {
  return IsBeginner() && Store().main_info->user_status == UserStatus::After1st;
}

static bool IsLockable(IraiTab tab) {
  return tab == IraiTab::daily || tab == IraiTab::weekly || tab == IraiTab::achieve || tab == IraiTab::event_;
}

// ---- rewards and their badge

void IraiInfo::CompleteIrai(std::string_view unique_id, GetCallback callback) const {
  ApiManager::Instance()->Post(TaskPresentReceive(unique_id, std::move(callback)));
}

// Has to run after each change to the tasks' status, since is_new returns only the stored result.
// It goes by the status alone and doesn't look at day_count.
void IraiInfo::UpdateIsNew() {
  const bool onlyBeginner = HasOnlyBeginnersTab();
  const auto isWaiting = [&](const Info& task, IraiTab tab) {
    // The campaigns have badges of their own.
    const bool isOfCampaign = tab == IraiTab::voiceCP || tab == IraiTab::welcomeCP;
    return task.status == IraiStatus::complete && !isOfCampaign && !(onlyBeginner && IsLockable(tab));
  };
  isNew = !Where(isWaiting).empty();
}

// ---- notices

void IraiInfo::CheckIraiProgress(const Json& task_data) {
  // Before the first Initialize there is no queue to add to, so the reply is dropped as a whole.
  if (!IsInitialized() || task_data.IsNull()) return;
  // Taken before the loop changes dict, so the notices of this reply depend on the tabs that were
  // open before it. UpdateIsNew below works it out again from the new state.
  const bool onlyBeginner = HasOnlyBeginnersTab();
  std::deque<NoticeIraiInfo> batch;
  for (const Json& entry : task_data.Items()) {
    const Info task = ParseTask(entry);
    if (!IsInTime(task)) continue;  // the notice has waited behind popups, and a new day may have begun since
    // Must come before CheckShowIraiInfo, which looks the task up in dict. Silent and locked tasks
    // are stored as well, as only their notice is held back.
    dict[task.unique_id] = task;
    // The notice waits until the task's tab opens.
    const bool isLocked = onlyBeginner && IsLockable(DefinitionOf(task).tab);
    const bool isSilent = isLocked || entry.Bool("is_silent", false);
    if (!isSilent && CheckShowIraiInfo(task.unique_id)) batch.push_back({task.unique_id, task.progress, task.status});
  }
  UpdateIsNew();
  if (batch.empty()) return;
  notice_list->push_back(std::move(batch));
  // While a notice is showing, the batch just waits in the queue for the next call of
  // ShowNextTaskNotice.
  if (!showing_task_notice) ShowNextTaskNotice();
}

// Returns whether a notice announces the task's progress: not if that happens all the time, or if the player sees it
// anyway.
bool IraiInfo::CheckShowIraiInfo(std::string_view unique_id) const {
  using enum IraiType;
  const Info& task = GetInfo(unique_id);
  const IraiType type = DefinitionOf(task).type;
  // Stands before the test of the status, so this type gets no notice even when complete.
  if (type == VoiceCampaignPlay) return false;
  // Tasks that are complete or received are announced even if their type is in the silent list
  // below, which therefore only affects tasks in progress.
  if (task.status != IraiStatus::doing) return true;
  constexpr IraiType silent[] = {login,          mini_chara_get, sage_class, story,       user_rank, card,
                                 irai_all_clear, syougou,        mini_chara, parent_task, duo_level};
  return std::ranges::count(silent, type) == 0;
}

// Clears the flag first, so that it stays false when nothing is left to show and CheckIraiProgress
// can start the display again.
void IraiInfo::ShowNextTaskNotice() {
  showing_task_notice = false;
  if (!notice_list) return;
  while (!notice_list->empty() && notice_list->front().empty()) notice_list->pop_front();
  if (notice_list->empty()) return;
  std::deque<NoticeIraiInfo>& batch = notice_list->front();
  // Counted before the notice is removed, so it includes the one about to be shown: a batch of
  // three passes 3, 2 and 1.
  const int waiting = int(batch.size());
  const NoticeIraiInfo notice = std::move(batch.front());
  // May leave an empty batch at the front, which the loop above drops on the next call.
  batch.pop_front();
  showing_task_notice = true;
  Store().ShowTaskNotice(waiting, notice);
}

}  // namespace Manager
