// TaskNotice: slides down over any scene when a reply reports a task's progress.
#include "daily/tasks/task_rows.h"
#include "data/data_manager.h"
#include "data/tasks/irai_table.h"
#include "util/platform/screen.h"

using namespace Manager;

class TaskNotice : public Home::TaskProgressCard {
 public:
  // index: the number of notices that remain in the batch, including this one.
  void InitTaskNotice(int index, const NoticeIraiInfo& notice) {
    Debug::Log("task notice init" + notice.UniqueId);
    const IraiTable::Info& task = Store().irai_table->GetInfo(notice.UniqueId);
    const bool isDone = notice.Status != IraiStatus::doing;
    titleText->SetText(task.title);
    batchObject->SetActive(index > 1);
    batchCountText->SetText(std::to_string(index));
    ShowProgress(isDone ? task.complete_count : notice.Progress, task.complete_count, isDone);
    const bool isWaiting = Store().irai_info->GetInfo(notice.UniqueId).status == IraiStatus::complete;
    if (isWaiting && task.tab == IraiTab::welcomeCP) Store().welcomeTaskPresentFlag = true;
    StartTask(Slide());
  }

  static void Describe(Description& d) {
    using T = TaskNotice;
    TaskProgressCard::Describe(d);
    d.Members<&T::card, &T::batchObject, &T::batchCountText>();
  }

 private:
  Task<> Slide() {
    const float away = card->LocalPosition().y;
    co_await MoveYTo(*card, Util::IsIphoneX() ? 655 : 570, 1);
    co_await Seconds(1.5);
    Store().irai_info->ShowNextTaskNotice();  // the next notice appears while this one leaves
    co_await MoveYTo(*card, away, 1);
    Destroy(object);
  }

  Ref<Object> card, batchObject;
  Ref<Text> batchCountText;
};

void DataManager::ShowTaskNotice(int index, const NoticeIraiInfo& notice) {
  Instantiate<TaskNotice>(&object).InitTaskNotice(index, notice);
}
