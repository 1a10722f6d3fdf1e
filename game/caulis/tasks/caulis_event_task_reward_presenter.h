// CaulisEventTaskRewardPresenter: the event's tasks, and the rewards for event points.
#pragma once

#include "caulis/shell/caulis_event_manager.h"
#include "data/caulis/caulis_info.h"
#include "data/caulis/event_tables.h"
#include "data/items/rewards.h"
#include "framework/lists/loop_content_base.h"

// Declares the task and reward screen together with its two kinds of list row. Each row is filled
// from a plain data struct: one describes a task and its progress, the other a step of event
// points. The presenter receives its data pack by injection, keeps it next to the current tab, and
// redraws by running the tab handler again.
class Image;
class PresentItem;
class Text;
class Z8TabButton;

namespace CaulisEvent {

// InProgress has to stay first, since a default CaulisEventTaskRewardInfo starts with the status
// 0.
enum class TaskStatus : int32_t { InProgress, Achieved, RewardReceived };

struct CaulisEventTaskRewardInfo {
  explicit CaulisEventTaskRewardInfo(const UserCaulisTask& task);
  // Has to be declared, because the constructor above suppresses the implicit default constructor.
  CaulisEventTaskRewardInfo() = default;
  bool HasWay() const;  // whether a button can lead the player to the place where the task is done

  Manager::RewardInfo RewardInfo;
  // The member has the same name as its type, so the type is written with its namespace.
  CaulisEvent::TaskStatus TaskStatus{};
  int TaskType = 0;
  std::string Description;
  int Progress = 0, RequiredProgress = 1;
  std::optional<TimeSpan> ExpiryTimeSpan;
};

struct CaulisEventPointTaskRewardInfo {
  int NeedEventPoint = 0;
  // Just the id of the group; the rewards themselves have to be looked up in the reward group
  // table, as NextRewardsOf does for the event's steps.
  Manager::RewardGroupId RewardGroup{};
  int CaulisScenarioId = 0;  // 0: the reward includes no story
  bool isReached = false;
};

class CaulisEventTaskRewardContent : public LoopContentBase<CaulisEventTaskRewardInfo> {
 public:
  void Init(const FuncList& funcList) override;
  void Show(const CaulisEventTaskRewardInfo& task);
  static void Describe(Description& d);

 private:
  Ref<PresentItem> icon;
  Ref<Text> descriptionText, progressText, remainTimeText;
  Ref<Image> progressBar;
  Ref<Object> goButton, doneMask;
};

class CaulisEventPointTaskRewardContent : public LoopContentBase<CaulisEventPointTaskRewardInfo> {
 public:
  void Init(const FuncList&) override;
  void Show(const CaulisEventPointTaskRewardInfo& tier);
  static void Describe(Description& d);

 private:
  Ref<Text> needPointText;
  std::vector<Ref<Object>> slots;
  std::vector<Ref<PresentItem>> icons;
  std::vector<Ref<Text>> names;
  Ref<Object> reachedMask;
};

class CaulisEventTaskRewardContentLoop;
class CaulisEventPointTaskRewardContentLoop;

}  // namespace CaulisEvent

namespace Home {

class CaulisEventTaskRewardPresenter : public CaulisEventPresenterBase,
                                       public IInjectionDataPack<TaskRewardDataPack>,
                                       public IUpdateScreen {
 public:
  void InjectDataPack(TaskRewardDataPack dataPack) override { pack = dataPack; }
  void Initialize() override;
  // Runs the handler for the current tab, so a refresh takes the same path as a tap on that tab.
  void UpdateScreen() override { OnTabButton(int(currentTabType)); }

  void OnTabButton(int tab);
  void OnCloseScreen();
  static void Describe(Description& d);

 private:
  // UpdateScreen passes these values to OnTabButton as plain ints, Daily as 0, Achievement as 1
  // and Point as 2, so reordering them changes what the handler receives.
  enum class TabType { Daily, Achievement, Point };

  void ShowTasks(bool isDaily);
  void ShowTiers();
  void SetNextSsrCardInfo(int points);
  void OnProgressButton(int taskType);

  Ref<CaulisEvent::CaulisEventScreenAnimator> screenAnimator;
  std::vector<Ref<Z8TabButton>> tabs;
  Ref<Object> taskArea, pointArea;
  Ref<CaulisEvent::CaulisEventTaskRewardContentLoop> taskList;
  Ref<CaulisEvent::CaulisEventPointTaskRewardContentLoop> pointList;
  Ref<Text> totalPointText, nextCardNameText, remainPointText, remainLabelText;
  Ref<Object> nextCardIconParent;

  TaskRewardDataPack pack;
  // Starts as Daily, the enumerator with the value 0.
  TabType currentTabType{};
};

}  // namespace Home
