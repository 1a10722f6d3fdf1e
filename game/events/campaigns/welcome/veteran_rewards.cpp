/*
 * Fills two windows with a veteran's rewards: a list with a tab for invited beginners and one for
 * those who have completed, and a popup for a single reward. Opening the list and tapping a tab
 * run the same method, which reads the counts from the stored welcome data, clears the rows and
 * builds one for each number in the table.
 */
#include "events/campaigns/welcome/veteran_rewards.h"

#include "core/text.h"
#include "data/data_manager.h"
#include "engine/widgets/scroll_view.h"
#include "events/campaigns/welcome/welcome_cp_util.h"
#include "framework/controls/z8_tab_button.h"
#include "framework/objects.h"
#include "framework/windows/z8_window.h"
#include "resources/audio_manager.h"

using namespace Manager;
using RewardKind = VeteranRewardType;

namespace WelcomeCp {

// The rewards for reaching a number of beginners.
class WelcomeCpRewardContent : public Component {
 public:
  void Init(RewardKind rewardType, int needNum, RewardGroupId rewardGroupId, bool isMask) {
    tabText->SetText(rewardType == RewardKind::InviteReward ? "招待報酬" : "コンプリート報酬");
    needText->SetText(fmt::format("{0} 人目", needNum));
    contentMask->SetActive(isMask);
    const auto& rewards = Store().reward_group_table->GetInfo(rewardGroupId).info;
    // Stops at the shorter of the two lists, so rewards beyond the row's icon slots are left out.
    // The same index is used for names, which must have an entry for each icon filled here.
    for (size_t i = 0; i < std::min(icons.size(), rewards.size()); ++i) {
      WelcomeCpUtil::InstantiateRewardIcons({.info = {rewards[i]}}, *icons[i], 0.8f, 1);
      // A lone reward gets the wide label set below, so its name may be longer than one of several
      // names side by side.
      names[i]->SetText(Strings::Cut(Home::NameOf(rewards[i]), 0, rewards.size() == 1 ? 25 : 10));
    }
    if (rewards.size() == 1) names.front()->object.SetSizeDelta({470, 70});
  }

  static void Describe(Description& d) {
    using T = WelcomeCpRewardContent;
    d.Members<&T::tabText, &T::needText, &T::contentMask, &T::icons, &T::names>();
  }

 private:
  Ref<Text> tabText, needText;
  Ref<Object> contentMask;
  std::vector<Ref<Object>> icons;
  std::vector<Ref<Text>> names;
};

void WelcomeCpRewardListWindow::Open() {
  // Fills the invitation tab first, so that the window doesn't open with empty texts.
  OnTabButtonListener(int(RewardKind::InviteReward));
  window->Open();
}

void WelcomeCpRewardListWindow::OnTabButtonListener(int rewardType) {
  const Veteran& veteran = WelcomeCpUtil::VeteranInfo();
  const auto kind = RewardKind(rewardType);
  const bool isInvite = kind == RewardKind::InviteReward;
  const int userCount = isInvite ? veteran.beginner_user_num : veteran.completed_user_num;
  welcomeRewardTabButton->SetTab(isInvite);
  completeRewardTabButton->SetTab(!isInvite);
  nowGetItemText->SetText(isInvite ? "招待人数" : "コンプリート人数");
  nowGetPointText->SetText(fmt::format("{0} 人", userCount));
  // The rows of the tab shown before would otherwise stay among the new ones.
  DestroyChildren(*contentParent);
  // Rewards already reached stay in the list under a mask: with 3 beginners, the rows for 1 and 3
  // are masked and the row for 5 isn't.
  for (const auto& [needed, group] : veteran.welcome_rewards.Get(kind))
    Instantiate<WelcomeCpRewardContent>(contentParent.Get()).Init(kind, needed, group, userCount >= needed);
  scrollRect->SetVerticalPosition(1);
}

void WelcomeCpRewardListWindow::Describe(Description& d) {
  using T = WelcomeCpRewardListWindow;
  PassingWindow::Describe(d);
  d.Members<&T::welcomeRewardTabButton, &T::completeRewardTabButton, &T::nowGetItemText, &T::nowGetPointText,
            &T::scrollRect, &T::contentParent, &T::OnTabButtonListener>();
}

void WelcomeCpVeteranRewardWindow::Init(const WelcomeRewardInfo::Info& info, Callback<> closeCallback) {
  // Both texts are filled below, but only the object that matches the reward's type is shown.
  inviteObj->SetActive(info.type == RewardKind::InviteReward);
  completeObj->SetActive(info.type == RewardKind::CompleteReward);
  numTextInvite->SetText(fmt::format("{0}人目の招待が成立しました！", info.achieve_num));
  numTextComplete->SetText(
      fmt::format("プレゼントボックスから\nコンプリート報酬（{0}人目）を\n受け取りましょう♪", info.achieve_num));
  Open(std::move(closeCallback), CallsBack::WhenClosed);
  AudioManager::Instance()->PlaySe(CommonSE::item_get);
}

void WelcomeCpVeteranRewardWindow::Describe(Description& d) {
  using T = WelcomeCpVeteranRewardWindow;
  PopupWindow::Describe(d);
  d.Members<&T::inviteObj, &T::completeObj, &T::numTextInvite, &T::numTextComplete>();
}

}  // namespace WelcomeCp
