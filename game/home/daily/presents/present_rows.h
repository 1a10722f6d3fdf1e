// One present: as a row of the box, and in its own window.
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

bool IsOverLimit(const Present& present);  // its reward would pass what the player can hold
// There are rewards, and none fits. Each is judged alone; mere messages don't count.
bool AreAllOverLimit(const std::vector<Present>& presents);

// The list's functions: the details, and receiving.
class SinglePresent : public LoopContentBase<Present> {
 public:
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
