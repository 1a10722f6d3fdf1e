/*
 * Collects rewards from the server and shows them, and previews a task's rewards. CollectTask
 * sends the request, waits for its reply and then shows the received rewards and the notice about
 * the present box one after the other. Because it awaits each window, its caller continues only
 * when the player is done. TaskRewardItemWindow works from local tables alone.
 */
#include "daily/tasks/task_rewards.h"

#include "core/text.h"
#include "data/data_manager.h"
#include "data/tasks/irai_table.h"
#include "engine/answer.h"
#include "framework/lists/present_item.h"
#include "framework/windows/dialog.h"
#include "framework/windows/z8_window.h"
#include "net/task_api.h"
#include "popup/windows/present_get_win.h"
#include "resources/scene_manager.h"

using namespace Manager;

namespace Home {

// DateTime::Min stands for no deadline. A task is still in time at the exact moment of its
// deadline.
bool IsPastDeadline(const IraiInfo::Info& task, DateTime now) {
  return task.day_count != DateTime::Min && now > task.day_count;
}

// The window's callback gives the signal, and the wait at the end turns that into something a
// coroutine can await.
static Task<> OpenReceivedWindow(std::vector<RewardInfo> rewards, Ref<Object> parent) {
  const Signal closed;
  PresentGetWin& window = Instantiate<PresentGetWin>(parent.Get());
  window.Init(rewards, Unowned{[closed] { closed.Give(); }});
  window.PopIn();
  co_await closed;
}

Task<> OpenUpperLimitWindow() {
  co_await Dialog(
      "確認", "アイテムの所持数が上限に達しています\n受け取りきれなかったアイテムは\nプレゼントボックスに送信されます")
      .Button("OK", Dialog::pink)
      .Ask();
}

Task<bool> CollectTask(std::string unique_id, Ref<Object> windowParent, OverflowNotice notice) {
  const Answer<std::pair<std::vector<RewardInfo>, bool>> reply;
  const TaskPresentReceive request(unique_id, [reply](std::vector<RewardInfo> rewards, bool overflow) {
    reply.Give({std::move(rewards), overflow});
  });
  // A failed request has to end here, because the reply is given only by the request's own
  // callback.
  if (!co_await PostAndWait(request)) co_return false;
  const auto [rewards, hasOverflow] = co_await reply;
  // Neither rewards nor overflow counts as an error, and the dialog's button leads to the title.
  if (rewards.empty() && !hasOverflow) {
    Debug::LogError("TaskWindow OpenErrorWindow()");
    Dialog("エラー", "通信エラーが発生しました。").Button("タイトルへ", Dialog::pink, ToScene("Title")).Show();
    co_return false;
  }
  if (!rewards.empty()) co_await OpenReceivedWindow(rewards, windowParent);
  // With rewards and OnlyWithoutRewards the notice is left out. If everything overflowed, it
  // appears in both modes, as otherwise the player would see nothing.
  if (hasOverflow && (rewards.empty() || notice == OverflowNotice::Always)) co_await OpenUpperLimitWindow();
  co_return true;
}

void TaskRewardItemWindow::InitTaskRewardItemWindow(const IraiInfo::Info& info, int itemLimit) {
  DataManager& store = Store();
  const IraiTable::Info& task = store.irai_table->GetInfo(info.unique_id);
  descriptionText->SetText(Strings::Replace(task.description, "<br>", "\n"));
  // Takes the first rewards in table order: with a limit of 2 and three rewards, the third isn't
  // shown. SetAsLast keeps the icons in that order.
  for (const RewardInfo& reward :
       store.reward_group_table->GetInfo(task.reward_group_id()).info | std::views::take(itemLimit))
    AddRewardIcon(reward, *rewardItemParent, 0.85f).object.SetAsLast();
  window->Open();
}

void TaskRewardItemWindow::Describe(Description& d) {
  using T = TaskRewardItemWindow;
  PassingWindow::Describe(d);
  d.Members<&T::descriptionText, &T::rewardItemParent>();
}

}  // namespace Home
