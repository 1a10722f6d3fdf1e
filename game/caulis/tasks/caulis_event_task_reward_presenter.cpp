/*
 * Fills the reward screen, which has a list of tasks and a list of point tiers. The tab handler
 * picks the visible area and rebuilds its list from the stored data on each call. Cells attach
 * their tap handlers in Init and draw their current entry in Show. A task's go button calls back
 * into the presenter, which opens the place where that type of task progresses. The data pack must
 * be injected before Initialize, since it decides the first tab.
 */
#include "caulis/tasks/caulis_event_task_reward_presenter.h"

#include "caulis/shell/caulis_util.h"
#include "caulis/tasks/point_rewards.h"
#include "core/text.h"
#include "data/data_manager.h"
#include "data/events/event_info.h"
#include "data/stories/event_story_tables.h"
#include "engine/draw/image.h"
#include "engine/text/text.h"
#include "framework/controls/z8_button.h"
#include "framework/controls/z8_tab_button.h"
#include "framework/lists/content_loop_vertical.h"
#include "framework/lists/present_item.h"
#include "framework/objects.h"
#include "resources/scene_manager.h"
#include "shell/home_scene_controller.h"
#include "util/text.h"

using namespace Manager;

namespace CaulisEvent {

namespace {

// The types of tasks, named by the activity in which they progress.
enum Way { clears = 1, disasters, contacts, explorations, sympathy, training, missions, allDaily = 14 };

// Scrolls to the first entry that isn't done: with done, done, open it is index 2. If all are
// done, or the list is empty, the list isn't scrolled.
template <class Loop>
void MoveToClosestAchieveTask(Loop& list, auto isDone) {
  const auto& rows = list.InfoList();
  const auto next = std::ranges::find_if_not(rows, isDone);
  if (next != rows.end()) list.ShowFrom(next - rows.begin());
}

}  // namespace

// ---- tasks

CaulisEventTaskRewardInfo::CaulisEventTaskRewardInfo(const UserCaulisTask& task)
    : TaskStatus(CaulisEvent::TaskStatus(task.status)),
      Progress(task.progress),
      RequiredProgress(std::max(1, task.required_progress)) {
  // A task is looked up by both id and number. Only the first reward of its group is kept, and an
  // empty group leaves RewardInfo at its default.
  const auto& row = Store().caulisTaskTable->GetInfoByIdAndNo(task.task_id, task.no);
  const RewardGroup& group = Store().reward_group_table->GetInfo(row.reward_group_id);
  if (!group.info.empty()) RewardInfo = group.info.front();
  TaskType = row.type;
  Description = Strings::Replace(row.description, "</br>", "\n");
  // A task without an end time gets no time span, and its row hides the remaining time.
  if (task.achieved_end_time) ExpiryTimeSpan = Store().GetTimeDifference(*task.achieved_end_time);
}

// The two excluded types are those for which OnProgressButton does nothing, so a change there must
// be matched here.
bool CaulisEventTaskRewardInfo::HasWay() const {
  return TaskStatus == CaulisEvent::TaskStatus::InProgress && TaskType != sympathy && TaskType != allDaily;
}

using TaskRow = CaulisEventTaskRewardContent;

// The handlers read the cell's entry when tapped, not now, so they fit whatever the cell shows by
// then. Function 0 is the one that the presenter passes to the task list.
void TaskRow::Init(const FuncList& funcList) {
  goButton->Get<Z8Button>()->OnClick.Add(Calls(funcList, 0));
  if (icon->thisbutton)
    icon->thisbutton->OnClick.Add(*this, [this] { Store().OpenItemInfo(ItemID(Info().RewardInfo.id)); });
}

void TaskRow::Show(const CaulisEventTaskRewardInfo& task) {
  CaulisItemIconUtil::SetRewardIconSprites(task.RewardInfo, *icon);
  descriptionText->SetText(task.Description);
  progressText->SetText(fmt::format("{}/{}", task.Progress, task.RequiredProgress));
  // The constructor raises RequiredProgress to at least 1, which keeps zero out of the divisor.
  // Progress 3 of 4 fills 0.75 of the bar.
  progressBar->SetFillAmount(float(task.Progress) / float(task.RequiredProgress));
  remainTimeText->object.SetActive(task.ExpiryTimeSpan.has_value());
  // Hours are cut to whole ones and minutes appear only below one hour: 125 minutes show as 2
  // hours, 45 as 45 minutes.
  if (const auto& left = task.ExpiryTimeSpan)
    remainTimeText->SetText(left->TotalHours() >= 1 ? fmt::format("あと{}時間", int(left->TotalHours()))
                                                    : fmt::format("あと{}分", left->Minutes()));
  doneMask->SetActive(task.TaskStatus != CaulisEvent::TaskStatus::InProgress);
  goButton->SetActive(task.HasWay());
}

void TaskRow::Describe(Description& d) {
  LoopContent::Describe(d);
  d.Members<&TaskRow::icon, &TaskRow::descriptionText, &TaskRow::progressText, &TaskRow::remainTimeText,
            &TaskRow::progressBar, &TaskRow::goButton, &TaskRow::doneMask>();
}

class CaulisEventTaskRewardContentLoop : public ContentLoopVertical<CaulisEventTaskRewardInfo, TaskRow> {
 public:
  // Gives this list the method that MoveToClosestAchieveTask calls; the list of tiers has the
  // same.
  void ShowFrom(ptrdiff_t row) { ScrollTo(row); }
};

// ---- what points bring

using TierRow = CaulisEventPointTaskRewardContent;

void TierRow::Init(const FuncList&) {
  for (size_t i = 0; i < icons.size(); ++i)
    if (icons[i]->thisbutton)
      icons[i]->thisbutton->OnClick.Add(*this, [this, i] {
        const auto& rewards = Store().reward_group_table->GetInfo(Info().RewardGroup).info;
        // The icon after the last reward may stand for a story, which has no item to open, so a
        // tap there does nothing.
        if (i < rewards.size()) Store().OpenItemInfo(ItemID(rewards[i].id));
      });
}

void TierRow::Show(const CaulisEventPointTaskRewardInfo& tier) {
  needPointText->SetText(Util::Get3DigitSring(tier.NeedEventPoint) + " pt");
  reachedMask->SetActive(tier.isReached);
  const auto& rewards = Store().reward_group_table->GetInfo(tier.RewardGroup).info;
  // Counts the filled slots. Slots, icons and names are parallel lists, so one index must fit all
  // three. With four icons, two rewards and a story, it ends at 3 and the fourth slot stays
  // unused.
  size_t used = 0;
  for (; used < std::min(rewards.size(), icons.size()); ++used) {
    CaulisItemIconUtil::SetRewardIconSprites(rewards[used], *icons[used]);
    names[used]->SetText(Store().GetRewardInfoNameDesc(rewards[used]).first);
  }
  // The story takes the next slot after the rewards, and is left out if they have used up all the
  // icons. An id of 0 or less means that the tier has no story.
  if (used < icons.size() && tier.CaulisScenarioId > 0) {
    CaulisItemIconUtil::SetScenarioRewardIconSprites(*icons[used]);
    names[used++]->SetText(Store().caulis_scenario_table->GetSingleCaulisScenario(tier.CaulisScenarioId).sub_title);
  }
  ShowFirst(slots, int(used));
  // Runs after the names are set, because the width depends on them: a name 100 wide gets a slot
  // of 142, one 180 wide gets 180.
  for (size_t i = 0; i < used; ++i) {
    constexpr float leastWidth = 142;
    slots[i]->SetSize({std::max(leastWidth, names[i]->PreferredSize().x), slots[i]->Size().y});
  }
}

void TierRow::Describe(Description& d) {
  LoopContent::Describe(d);
  d.Members<&TierRow::needPointText, &TierRow::slots, &TierRow::icons, &TierRow::names, &TierRow::reachedMask>();
}

class CaulisEventPointTaskRewardContentLoop : public ContentLoopVertical<CaulisEventPointTaskRewardInfo, TierRow> {
 public:
  void ShowFrom(ptrdiff_t row) { ScrollTo(row); }
};

static const KnownComponent<CaulisEventTaskRewardContentLoop> knownTasks;
static const KnownComponent<CaulisEventPointTaskRewardContentLoop> knownTiers;

}  // namespace CaulisEvent

namespace Home {

using Presenter = CaulisEventTaskRewardPresenter;
using CaulisEvent::CaulisEventPointTaskRewardInfo;
using CaulisEvent::CaulisEventTaskRewardInfo;

static const KnownComponent<Presenter> knownPresenter;

void Presenter::Initialize() {
  screenAnimator->Initialize();
  // Both lists must be initialised before OnTabButton below fills one of them.
  taskList->Init({}, {[this](const CaulisEventTaskRewardInfo& task) { OnProgressButton(task.TaskType); }});
  pointList->Init({}, {});
  const bool isFromOrdeal = pack.FromScreen == CaulisEventScreen::RewardListFromOrdeal;
  OnTabButton(int(isFromOrdeal ? TabType::Achievement : TabType::Point));
  StartTask(screenAnimator->ShowScreenAnimation(true));
}

void Presenter::OnTabButton(int tab) {
  if (SceneManager::Instance()->DateChangeCheck()) return;  // the day's tasks have ended
  currentTabType = TabType(tab);
  // The tab's number is also its index in tabs, so the order of TabType must match that list.
  SelectTab(tabs, tab);
  const bool isPoint = currentTabType == TabType::Point;
  taskArea->SetActive(!isPoint);
  pointArea->SetActive(isPoint);
  // The two other tabs share the task area and differ only in which tasks they list.
  isPoint ? ShowTiers() : ShowTasks(currentTabType == TabType::Daily);
}

// Lists unfinished tasks first.
void Presenter::ShowTasks(bool isDaily) {
  // A copy, so that filtering and sorting leave the stored tasks as they are.
  std::vector<CaulisEvent::UserCaulisTask> tasks = Store().caulis_info->caulis_tasks;
  // An end time is what marks a task as daily, so each task lands in exactly one of the two tabs.
  std::erase_if(tasks, [&](const auto& task) { return task.achieved_end_time.has_value() != isDaily; });
  // Sorts by finished first, then by id: open 5, finished 2 and open 3 become 3, 5, 2. Tasks with
  // the same id keep their stored order.
  std::ranges::stable_sort(tasks, {}, [](const auto& task) { return std::pair(task.status != 0, task.task_id); });
  taskList->RefreshInfoList({tasks.begin(), tasks.end()});
  CaulisEvent::MoveToClosestAchieveTask(*taskList, [](const CaulisEventTaskRewardInfo& task) {
    return task.TaskStatus != CaulisEvent::TaskStatus::InProgress;
  });
}

void Presenter::ShowTiers() {
  const EventTopInfo& event = Store().event_info->GetEventTopInfo(Store().event_info->GetEventId());
  const int points = Store().event_info->GetEventPointCount();
  std::vector<CaulisEventPointTaskRewardInfo> tiers;
  // The rewards and the story ids are read at the index of the points, so these lists must be at
  // least as long. With 500 points, tiers at 300 and 500 are reached and one at 1000 isn't, so the
  // list then starts at the third.
  for (size_t i = 0; i < event.reward_point.size(); ++i)
    tiers.push_back({.NeedEventPoint = event.reward_point[i],
                     .RewardGroup = event.reward[i],
                     .CaulisScenarioId = event.caulis_scenario_id[i],
                     .isReached = event.reward_point[i] <= points});
  totalPointText->SetText(Util::Get3DigitSring(points) + " pt");
  SetNextSsrCardInfo(points);
  pointList->RefreshInfoList(std::move(tiers));
  CaulisEvent::MoveToClosestAchieveTask(*pointList, &CaulisEventPointTaskRewardInfo::isReached);
}

void Presenter::SetNextSsrCardInfo(int points) {
  const EventTopInfo& event = Store().event_info->GetEventTopInfo(Store().event_info->GetEventId());
  const auto next = CaulisEvent::NextRewardsOf(event, points);
  // This runs each time the point tab opens, so the previous icon must go or the icons would pile
  // up.
  DestroyChildren(*nextCardIconParent);
  remainLabelText->SetText(next.ssrCard ? "獲得まで" : "獲得済み");
  remainPointText->SetText(next.ssrCard ? Util::Get3DigitSring(next.pointsToCard) + " pt" : "");
  nextCardNameText->SetText(next.ssrCard ? Store().GetRewardInfoNameDesc(*next.ssrCard).first : "次の報酬はありません");
  if (next.ssrCard)
    Store().GetSingleRewardItem(*next.ssrCard, nextCardIconParent.Get(), {}).object.SetAnchoredPosition({0, 0});
}

void Presenter::OnProgressButton(int taskType) {
  CaulisEventManager& manager = *CaulisEventManager::Instance();
  switch (taskType) {
    case CaulisEvent::clears:
    case CaulisEvent::disasters:
      return manager.ResumeRunOrOpenRooms();
    case CaulisEvent::contacts:
      return manager.OpenScreen(CaulisEventScreen::Contact);
    case CaulisEvent::explorations:
      return manager.OpenScreen(CaulisEventScreen::ExploreTower);
    case CaulisEvent::missions:
      return HomeSceneController::Instance()->ChangeScreen("Mission");
    // Rows of these two types hide their go button, as there is no screen to send the player to.
    case CaulisEvent::sympathy:
    case CaulisEvent::allDaily:
      return;
    // Training tasks come here, and so does every type without a case of its own.
    default:
      ChangeScreenUtil::GoIkusei(true);
  }
}

void Presenter::OnCloseScreen() { CaulisEventManager::Instance()->CloseScreen(screenAnimator.Get(), {}); }

void Presenter::Describe(Description& d) {
  using T = Presenter;
  d.Members<&T::screenAnimator, &T::tabs, &T::taskArea, &T::pointArea, &T::taskList, &T::pointList, &T::totalPointText,
            &T::nextCardNameText, &T::remainPointText, &T::remainLabelText, &T::nextCardIconParent, &T::OnTabButton,
            &T::OnCloseScreen>();
}

}  // namespace Home
