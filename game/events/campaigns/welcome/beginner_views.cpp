// The beginner's views in the welcome campaign's window: the rewards for entering a code, and then the tasks, one after
// another.
#include "daily/friend_set.h"
#include "daily/tasks/task_button.h"
#include "daily/tasks/task_rewards.h"
#include "data/data_manager.h"
#include "data/master/server_now.h"
#include "data/tasks/irai_table.h"
#include "events/campaigns/welcome/accepting.h"
#include "events/campaigns/welcome/welcome_cp_util.h"
#include "framework/objects.h"
#include "resources/show_sprite.h"
#include "shell/help_windows.h"

using namespace Manager;

namespace WelcomeCp {

using namespace WelcomeCpUtil;

// Returns a reference to the task's row in the master table; the player's own progress and status
// stay in the IraiInfo::Info.
static const IraiTable::Info& RowOf(const IraiInfo::Info& task) { return Store().irai_table->GetInfo(task.unique_id); }

static const RewardGroup& GroupOf(RewardGroupId id) { return Store().reward_group_table->GetInfo(id); }

class BeginnerBeforeCodeWindow : public WelcomeView {
 public:
  static void Describe(Description& d) {
    using T = BeginnerBeforeCodeWindow;
    d.Members<&T::rewardPanel2, &T::rewardPanel3, &T::OnClickCode>();
  }

 private:
  // Previews two rewards: the one for entering a code, and the one of the last task in the list.
  // Without tasks the second panel gets no icons, and the early return keeps back() from being
  // called on an empty list.
  void Show() override {
    constexpr float rewardIconScale = 0.64f;
    const Beginner& beginner = BeginnerInfo();
    InstantiateRewardIcons(GroupOf(RewardGroupId(beginner.welcome_reward_group_id)), *rewardPanel2, rewardIconScale, 3);
    if (beginner.welcome_tasks.empty()) return;
    const RewardGroup& last = GroupOf(RowOf(beginner.welcome_tasks.back()).reward_group_id());
    InstantiateRewardIcons(last, *rewardPanel3, rewardIconScale, 2);
  }

  void OnClickCode() {
    if (CheckCpEndAndInviteEndWithErrorWindow()) return;
    Instantiate<WelcomeCodeInputWindow>(host.winParent.Get()).Init({*this, [this] { CodeAcceptCallback(); }});
  }

  // Runs after the input window has closed itself. The host is refreshed first, and then the
  // success window opens.
  void CodeAcceptCallback() {
    host.refresh();
    Instantiate<InviteSuccessWindow>(host.winParent.Get()).Init();
  }

  Ref<Object> rewardPanel2, rewardPanel3;
};

// The beginner's current task.
class WelcomeTaskController : public Component {
 public:
  // Runs again on the same component for each following task, so it must set every text, icon and
  // button anew and can't rely on the state of the prefab.
  void Init(IraiInfo::Info task, WelcomeView::Host given, Callback<> showNextTask) {
    info = std::move(task);
    host = std::move(given);
    collected = std::move(showNextTask);
    const IraiTable::Info& row = RowOf(info);
    const bool isDoing = info.status == IraiStatus::doing;
    titleText->SetText(row.title);
    countText->SetText(fmt::format("{0}/{1}", info.progress, row.complete_count));
    // While the task is being done, the bar shows the share reached: 3 of 5 gives 0.6. The cast
    // avoids integer division, and max() avoids dividing by zero if the row's count is 0. With
    // another status the bar is full, whatever the progress says.
    barImage->SetFillAmount(isDoing ? float(info.progress) / float(std::max(row.complete_count, 1)) : 1);
    // Removes the icons of the task shown before, which would otherwise stay beside the new ones.
    DestroyChildren(*rewardParent);
    InstantiateRewardIcons(GroupOf(row.reward_group_id()), *rewardParent, 1, 1);
    const auto [place, total] = BeginnerInfo().GetNextUnReceivedTaskNum();
    nowTaskNum->SetText(std::to_string(place));
    totalTaskNum->SetText(fmt::format("/{}", total));
    const Home::TaskButton::Status way = Home::TaskButton::ButtonStatus(row.type);
    // A task in progress shows the clear-method button, plus the go button if its destination is
    // enabled, or the mask if the destination exists but is locked. If there is no destination,
    // neither of these two appears. With another status, get_button alone is shown.
    get_button->SetActive(!isDoing);
    clearMethodButton->SetActive(isDoing);
    goButton->SetActive(isDoing && way.isEnabled);
    goButtonMask->SetActive(isDoing && way.exists && !way.isEnabled);
  }

  static void Describe(Description& d) {
    using T = WelcomeTaskController;
    d.Members<&T::titleText, &T::countText, &T::nowTaskNum, &T::totalTaskNum, &T::barImage, &T::rewardParent>();
    d.Members<&T::get_button, &T::clearMethodButton, &T::goButton, &T::goButtonMask, &T::OnGoButton,
              &T::ExplainGoButton, &T::OpenClearMethodWindow>();
  }

 private:
  // Handles both uses of the button: a complete task is collected, and with another status the
  // player is taken to the place where the task is done and the host closes. An ended campaign
  // stops both, and a complete task must also be within its own deadline before a request is made.
  void OnGoButton() {
    if (isTapButton) return;
    if (!IsWelcomeCpOpen()) return OpenCpEndErrorWindow();
    if (info.status == IraiStatus::complete) {
      if (Home::IsPastDeadline(info, ServerNow())) return OpenCpEndErrorWindow();
      StartTask(Collect());
      return;
    }
    const IraiTable::Info& row = RowOf(info);
    Home::TaskButton::TaskAction(row.type, row.value, row.value2);
    host.close();
  }

  void ExplainGoButton() { Home::TaskButton::ExplainLock(RowOf(info).type); }

  Task<> Collect() {
    // Makes OnGoButton ignore taps until the server has answered, so the same reward isn't
    // requested twice.
    isTapButton = true;
    const bool isReceived =
        co_await Home::CollectTask(info.unique_id, host.winParent, Home::OverflowNotice::OnlyWithoutRewards);
    isTapButton = false;
    // Calls a copy, because the callback leads through SetTaskPanel back to Init, which assigns a
    // new value to collected. Called directly, the function would be overwritten while it is still
    // running.
    if (isReceived) Callback<>{collected}();
  }

  void OpenClearMethodWindow() {
    Instantiate<Home::TaskRewardItemWindow>(host.winParent.Get()).InitTaskRewardItemWindow(info, 2);
  }

  Ref<Text> titleText, countText, nowTaskNum, totalTaskNum;
  Ref<Image> barImage;
  Ref<Object> rewardParent, get_button, clearMethodButton, goButton, goButtonMask;
  IraiInfo::Info info;
  WelcomeView::Host host;
  Callback<> collected;
  bool isTapButton = false;
};

class BeginnerAfterCodeWindow : public WelcomeView {
 public:
  static void Describe(Description& d) {
    using T = BeginnerAfterCodeWindow;
    d.Members<&T::veteranUser, &T::veteranHasLeft, &T::banner, &T::task, &T::allTaskClearText,
              &T::notAllTaskClearText>();
    d.Members<&T::OnClickBanner, &T::OnClickGamGuide, &T::OnClickIkuseiGuide>();
  }

 private:
  // The veteran may be absent from the beginner's data; then veteranHasLeft takes the place of the
  // profile, so exactly one of the two is visible.
  void Show() override {
    const Beginner& beginner = BeginnerInfo();
    veteranUser->object.SetActive(beginner.veteran_user.has_value());
    veteranHasLeft->SetActive(!beginner.veteran_user);
    if (beginner.veteran_user) veteranUser->Show(*beginner.veteran_user, false);
    ShowSprite(*banner, fmt::format("event_banner_{}", beginner.recommended_chapter_id));
    SetTaskPanel();
  }

  // Shows the current task. Its reward can still be collected after the task's period.
  void SetTaskPanel() {
    // Chooses one of three displays: no uncollected task left gives the all-clear text, a current
    // one gives the task panel, and one that is no longer available gives notAllTaskClearText. For
    // example, an unfinished task whose finish time has passed leads to the third, while a
    // complete one stays in the panel as long as the campaign is open.
    const IraiInfo::Info* next = BeginnerInfo().GetNextUnReceivedTask();
    const bool isCurrent =
        next && (RowOf(*next).finish > ServerNow() || (IsWelcomeCpOpen() && next->status == IraiStatus::complete));
    task->object.SetActive(isCurrent);
    allTaskClearText->SetActive(!next);
    notAllTaskClearText->SetActive(next && !isCurrent);
    // After a reward is collected, this callback chooses again, which moves the panel on to the
    // next task or to a closing text. Init takes its own copy of the task, so the panel doesn't
    // keep the pointer.
    if (isCurrent) task->Init(*next, host, {*this, [this] { SetTaskPanel(); }});
  }

  void OnClickBanner() {
    if (!IsWelcomeCpOpen()) return OpenCpEndErrorWindow();
    Home::TaskButton::TaskAction(IraiType::read_recommend_story, 0, 0);
  }

  void OnClickGamGuide() {
    auto& help = Instantiate<HelpWindow>(host.winParent.Get());
    help.SetHtmlName("oshirase/welcome_guide_iku");
    help.SetUp({});
  }

  void OnClickIkuseiGuide() { Instantiate<IkuseHelpWindow>(host.winParent.Get()).SetUp({}); }

  Ref<Home::FriendSet> veteranUser;
  Ref<Image> banner;
  Ref<WelcomeTaskController> task;
  Ref<Object> veteranHasLeft, allTaskClearText, notAllTaskClearText;
};

// Nothing in this file reads these objects; what matters is that they are constructed at static
// initialization.
static const KnownComponent<BeginnerBeforeCodeWindow> knownBefore;
static const KnownComponent<BeginnerAfterCodeWindow> knownAfter;
static const KnownComponent<WelcomeTaskController> knownTask;

}  // namespace WelcomeCp
