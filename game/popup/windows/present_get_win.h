// PresentGetWin: lists the rewards that the player has just received. It is visible as soon as it is created.
//
//   Instantiate<PresentGetWin>(&object).Init(rewards, {*this, [this] { Refresh(); }});
#pragma once

#include "popup/windows/popup_window.h"

class Text;

class PresentGetWin : public PopupWindow {
 public:
  enum class PresentGetWindowType : int32_t { None, WelcomeCpInvite };

  // For rewards that couldn't be received, and stay in the present box.
  static PresentGetWin& CreateForUnreceived(Object* parent);

  // The callback runs when it begins to close.
  void Init(const std::vector<Manager::RewardInfo>& info, Callback<> callback = {},
            PresentGetWindowType windowType = PresentGetWindowType::None);
  void PopIn();  // for callers that want it to open with the usual animation
  void CloseWin() { OnCloseButton(); }

  static void Describe(Description& d);

 private:
  void AddLine(const Manager::RewardInfo& reward);

  Ref<Object> frame, content_parent, get_item_prefab;
  Ref<Text> titleText;
};
