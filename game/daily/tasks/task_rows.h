// The rows of the task window.
#pragma once

#include "data/tasks/irai_info.h"
#include "data/tasks/task_history_info.h"
#include "engine/asset.h"
#include "engine/widgets/scroll_view.h"
#include "framework/lists/content_loop_vertical.h"
#include "framework/windows/passing_window.h"
#include "shell/daily_parts.h"

class Image;
class Sprite;
class Text;
class Z8Button;

namespace Home {

using TaskHandler = std::function<void(const Manager::IraiInfo::Info&)>;

std::string_view GetTabNameByIraiTab(Manager::IraiTab tab);  // empty for the campaigns' tabs

// A task's card with its title and progress, as rows and notices show it.
class TaskProgressCard : public Component {
 public:
  static void Describe(Description& d);

 protected:
  void ShowProgress(int progress, int goal, bool isDone);

  Ref<Text> titleText, countText;

 private:
  Ref<Image> backgroundImage, barImage;
  Asset<Sprite> clearBackgroundSprite, completeBarSprite;
};

class TaskController : public TaskProgressCard {
 public:
  // goButtonAction runs for the go button and for the receive button, taskButtonAction for a tap beside them.
  void InitTaskController(const Manager::IraiInfo::Info& info, TaskHandler goButtonAction,
                          TaskHandler taskButtonAction);
  static void Describe(Description& d);

 private:
  Ref<Z8Button> taskButton, goButton, get_button, goButtonMask;
  Ref<Text> limitDateText, getButtonText;
  Ref<Object> itemParent, completeObject, getButtonMask, taskMask;
};

// A task that consists of others, below its banner. parent_id: the number that these others name as their parent.
// defineAction opens their list.
class ParentTaskController : public Component {
 public:
  void Init(int parent_id, const Manager::IraiInfo::Info& info, TaskHandler goButtonAction,
            TaskHandler taskButtonAction, TaskHandler defineAction);
  static void Describe(Description& d);

 private:
  Ref<Z8Button> defineButton;
  Ref<Image> bannerImg;
  Ref<Object> bikkuriObj;
  Ref<TaskController> task;
};

// ---- rewards that were received

class TaskHistory : public LoopContentBase<Manager::TaskHistoryInfo::Info> {
 public:
  void Init(const FuncList& funcList) override;
  void Show(const Manager::TaskHistoryInfo::Info& entry);
  static void Describe(Description& d);

 private:
  Ref<Text> title, description;
  Ref<Z8Button> detailButton;
  Ref<Object> itemParent;
};

class TaskHistoryList : public ContentLoopVertical<Manager::TaskHistoryInfo::Info, TaskHistory> {};

class TaskHistoryInfoWin : public PassingWindow {
 public:
  void OpenWindow(const Manager::TaskHistoryInfo::Info& entry);
  static void Describe(Description& d);

 private:
  Ref<Text> title, description, receiveTimeText;
  Ref<Object> itemParent;
};

}  // namespace Home
