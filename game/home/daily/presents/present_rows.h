// A single present: its row in the present box, and the window with its details.
#pragma once

#include "data/home/present_info.h"
#include "engine/widgets/scroll_view.h"
#include "framework/lists/content_loop_vertical.h"
#include "framework/windows/passing_window.h"
#include "shell/daily_parts.h"

class Text;
class Z8Button;

namespace Home {

using Present = Manager::HomeData::PresentInfo::Present;

bool IsOverLimit(const Present& present);  // whether the reward would exceed the number that the player can hold
// Whether there are rewards, but none of them fits. Each reward is judged alone; presents that only contain a message
// don't count.
bool AreAllOverLimit(const std::vector<Present>& presents);

// A row of the present box.
class SinglePresent : public LoopContentBase<Present> {
 public:
  // funcList: what the button for the details does, and what the button that receives the present does.
  void Init(const FuncList& funcList) override;
  void Show(const Present& present);
  static void Describe(Description& d);

 private:
  Ref<Text> title, description, button_text, stateText;
  Ref<Z8Button> get_button, syosai_button;
  Ref<Object> itemParent, letter, buttonMaskObject;
};

class PresentList : public ContentLoopVertical<Present, SinglePresent> {};

class PresentInfoWin : public PassingWindow {
 public:
  void OpenWin(const Present& present, Callback<> receive);
  static void Describe(Description& d);

 private:
  Ref<Text> title, date, description, ButtonText;
  Ref<Z8Button> getButton;
  Ref<Object> frame, rewards, paper, item_parent, getArea, buttonMaskObject;
};

}  // namespace Home
