// What a veteran earns in the welcome campaign: rewards for certain numbers of beginners who have entered the code, and
// of those who have finished their tasks.
#pragma once

#include "data/social/welcome_info.h"
#include "framework/windows/passing_window.h"
#include "popup/windows/popup_window.h"
#include "shell/daily_parts.h"

class ScrollView;
class Text;
class Z8TabButton;

namespace WelcomeCp {

class WelcomeCpRewardListWindow : public PassingWindow {
 public:
  void Open();
  static void Describe(Description& d);

 private:
  void OnTabButtonListener(int rewardType);  // a VeteranRewardType

  Ref<Z8TabButton> welcomeRewardTabButton, completeRewardTabButton;
  Ref<Text> nowGetItemText, nowGetPointText;
  Ref<ScrollView> scrollRect;
  Ref<Object> contentParent;
};

// The popup that announces a reward which the veteran has just earned.
class WelcomeCpVeteranRewardWindow : public PopupWindow {
 public:
  void Init(const Manager::WelcomeRewardInfo::Info& info, Callback<> closeCallback);
  static void Describe(Description& d);

 private:
  Ref<Object> inviteObj, completeObj;
  Ref<Text> numTextInvite, numTextComplete;
};

}  // namespace WelcomeCp
