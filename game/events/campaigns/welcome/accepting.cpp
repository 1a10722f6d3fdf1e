/*
 * Takes an invitation from the typed code to the reward list. The input window searches for the
 * code's owner and hands the result to a confirmation window, which posts the acceptance, updates
 * the local beginner data, closes and calls back; the input window then closes too and runs its
 * caller's callback. The reward window works from that shared beginner data, not from arguments.
 */
#include "events/campaigns/welcome/accepting.h"

#include "daily/friend_set.h"
#include "data/data_manager.h"
#include "data/stories/scenario_select_info.h"
#include "engine/widgets/input_field.h"
#include "events/campaigns/welcome/welcome_cp_util.h"
#include "framework/windows/dialog.h"
#include "framework/windows/passing_window.h"
#include "framework/windows/z8_window.h"
#include "net/api_manager.h"
#include "net/welcome_api.h"
#include "popup/windows/present_get_win.h"

using namespace Manager;

namespace WelcomeCp {

using namespace WelcomeCpUtil;

// Shows the veteran to whom the code belongs, and asks for confirmation.
class InviteCheckWindow : public PassingWindow {
 public:
  void Init(Home::OtherPlayer friendInfo, Callback<> callback) {
    veteranUser = std::move(friendInfo);
    acceptSuccessCallback = std::move(callback);
    friendSet->Show(veteranUser, false);
    window->Open();
  }

  // Runs however the window goes away, so a cancelled confirmation sends its follow changes too.
  void OnDestroy() override { SendFollowChanges(); }

  static void Describe(Description& d) {
    using T = InviteCheckWindow;
    PassingWindow::Describe(d);
    d.Members<&T::friendSet, &T::OnClickOk, &T::OnClickCancel>();
  }

 private:
  void OnClickOk() {
    if (isOK || CheckCpEndAndInviteEndWithErrorWindow()) return;
    // Accept() runs as this call's callback, and later reads the follow state from the same
    // FriendInfo.
    Store().FriendInfo->UpdateFriendApi({*this, [this] { StartTask(Accept()); }}, false);
  }

  void OnClickCancel() {
    if (!CheckCpEndAndInviteEndWithErrorWindow()) Close();
  }

  Task<> Accept() {
    // Two quick taps can both pass the check in OnClickOk, since isOK is still false until the
    // callback comes; the exchange lets just the first one post. A failed post sets isOK back to
    // false, so the player can try again.
    if (std::exchange(isOK, true)) co_return;
    isOK = co_await Manager::PostAndWait(WelcomeAcceptAPI());
    if (!isOK) co_return;
    const DataManager& store = Store();
    veteranUser.is_follow = store.FriendInfo->CheckIsMyFollow(veteranUser.uniqueId);
    BeginnerInfo().UpdateVeteranUser(veteranUser);
    store.scenario_select_info->UpdateEventWelcomeRecommendedIds(EventId(BeginnerInfo().recommended_chapter_id));
    Close();
    acceptSuccessCallback();
  }

  Ref<Home::FriendSet> friendSet;
  Home::OtherPlayer veteranUser;
  Callback<> acceptSuccessCallback;
  bool isOK = false;
};

// ---- WelcomeCodeInputWindow

void WelcomeCodeInputWindow::Init(Callback<> acceptSuccessCallback) {
  Debug::Log("WelcomeCodeInputWindow Init");
  accepted = std::move(acceptSuccessCallback);
  window->Open();
}

void WelcomeCodeInputWindow::OnClickOk() {
  if (!isClickOK && !CheckCpEndAndInviteEndWithErrorWindow()) StartTask(Search());
}

Task<> WelcomeCodeInputWindow::Search() {
  // Blocks further taps during the search and for half a second after the confirmation has opened.
  // A failed search unblocks the button at once.
  isClickOK = true;
  const auto search = std::make_shared<WelcomeCodeSearchAPI>(codeInputField->GetText());
  if (co_await Manager::PostAndWait(search)) {
    const auto finish = [this] {
      Close();
      accepted();
    };
    Instantiate<InviteCheckWindow>(object.Parent()).Init(search->searchVeteranUser, {*this, finish});
    co_await Seconds(0.5);
  }
  isClickOK = false;
}

void WelcomeCodeInputWindow::Describe(Description& d) {
  using T = WelcomeCodeInputWindow;
  PassingWindow::Describe(d);
  d.Members<&T::codeInputField, &T::OnClickOk>();
}

// ---- InviteSuccessWindow

void InviteSuccessWindow::Init() {
  window->Open();
  const std::vector<RewardInfo>& rewards = BeginnerInfo().inviteRewards;
  // Without rewards there is no list to wait for; otherwise the notice about full storage waits
  // for the list's callback.
  if (rewards.empty()) return CheckIsItemMax();
  Instantiate<PresentGetWin>(&object).Init(rewards, {*this, [this] { CheckIsItemMax(); }},
                                           PresentGetWin::PresentGetWindowType::WelcomeCpInvite);
}

void InviteSuccessWindow::CheckIsItemMax() {
  if (!BeginnerInfo().isInviteRewardItemMax) return;
  Dialog("確認",
         "アイテムの所持数が上限に達しています\n\n受け取りきれなかったアイテムは\nプレゼントボックスに送信されます")
      .Button("OK", Dialog::pink)
      .Show();
  // Replaces the rewards and the flag together, so that the same notice isn't shown again.
  BeginnerInfo().UpdateInviteRewardStatus({}, false);
}

}  // namespace WelcomeCp
