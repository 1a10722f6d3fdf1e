// The veteran's views in the welcome campaign's window, before and after publishing a code.
#include "data/data_manager.h"
#include "events/campaigns/welcome/publishing.h"
#include "events/campaigns/welcome/veteran_rewards.h"
#include "events/campaigns/welcome/welcome_cp_util.h"
#include "resources/show_sprite.h"

using namespace Manager;

namespace WelcomeCp {

using namespace WelcomeCpUtil;

// What both of the veteran's views share: the button that opens the list of rewards on the window
// object given by the host.
class VeteranView : public WelcomeView {
 public:
  static void Describe(Description& d) { d.Members<&VeteranView::OnClickReward>(); }

 private:
  void OnClickReward() { Instantiate<WelcomeCpRewardListWindow>(host.winParent.Get()).Open(); }
};

class VeteranBeforeCodeWindow : public VeteranView {
 public:
  static void Describe(Description& d) {
    // Without the base's Describe, this view would lack the handler of the reward button.
    VeteranView::Describe(d);
    d.Members<&VeteranBeforeCodeWindow::OnCodeButtonEvent>();
  }

 private:
  // Nothing in this view depends on the player's data, but the base class requires an override.
  void Show() override {}

  void OnCodeButtonEvent() {
    // Invitations may have ended since this view was chosen. The check has then shown its dialog
    // already, and no code window opens.
    if (CheckCpEndAndInviteEndWithErrorWindow()) return;
    Instantiate<WelcomeCpCodeWindow>(host.winParent.Get()).Init({*this, [this] { CodePublishSuccess(); }});
  }

  void CodePublishSuccess() {
    // Picks the view again from the stored data, which gives VeteranAfterCode once a code is
    // there. The share window opens on the host's window object because this view may be hidden by
    // then.
    host.refresh();
    Instantiate<WelcomeCodeShareWindow>(host.winParent.Get()).Init(VeteranInfo().welcome_code);
  }
};

class VeteranAfterCodeWindow : public VeteranView {
 public:
  static void Describe(Description& d) {
    using T = VeteranAfterCodeWindow;
    VeteranView::Describe(d);
    d.Members<&T::inviteNumText, &T::completeNumText, &T::rewardParent, &T::completeText, &T::code, &T::inviteEndObj,
              &T::banner>();
  }

 private:
  void Show() override {
    SetRewardPanel(VeteranInfo());
    SetCodePanel(VeteranInfo());
  }

  void SetRewardPanel(const Veteran& info) {
    inviteNumText->SetText(fmt::format("{}人", info.beginner_user_num));
    completeNumText->SetText(fmt::format("{}人", info.completed_user_num));
    const RewardGroup& next = info.GetNextCompleteRewardGroup();
    // A next group without rewards brings up this text in place of icons.
    completeText->SetActive(next.count() < 1);
    InstantiateRewardIcons(next, *rewardParent, 1, 3);
  }

  void SetCodePanel(const Veteran& info) {
    ShowSprite(*banner, fmt::format("event_banner_{}", info.recommend_chapter_id));
    code->Show(info.welcome_code);
    // The code is shown only while it can still be used for an invitation; afterwards inviteEndObj
    // takes its place.
    code->object.SetActive(IsWelcomeCpInviteOpen());
    inviteEndObj->SetActive(!IsWelcomeCpInviteOpen());
  }

  Ref<Text> inviteNumText, completeNumText;
  Ref<Object> rewardParent, completeText, inviteEndObj;
  Ref<WelcomeCodePanel> code;
  Ref<Image> banner;
};

// Only the two concrete views are registered; VeteranView stays abstract, as it doesn't define
// Show.
static const KnownComponent<VeteranBeforeCodeWindow> knownVeteranBefore;
static const KnownComponent<VeteranAfterCodeWindow> knownVeteranAfter;

}  // namespace WelcomeCp
