/*
 * Tells which welcome campaign is running and whether it still takes invitations, gives access to
 * the player's stored data, and copies or shares a code. The periods are looked up again on each
 * call, so a window that stays open notices when one ends. Copying and sharing both stop if the
 * check of the periods has shown its dialog.
 */
#include "events/campaigns/welcome/welcome_cp_util.h"

#include "data/data_manager.h"
#include "data/master/server_now.h"
#include "framework/lists/present_item.h"
#include "framework/windows/dialog.h"
#include "resources/resource_manager.h"
#include "resources/scene_manager.h"
#include "resources/sharing.h"
#include "shell/daily_parts.h"
#include "util/debug.h"
#include "util/servers/environment.h"

using namespace Manager;

namespace WelcomeCp::WelcomeCpUtil {

Campaign OpenCampaign() { return Store().campaign_info->GetOpenWelcomeCp().second; }
bool IsWelcomeCpOpen() { return Store().campaign_info->GetOpenWelcomeCp().first; }
// The campaign is empty when none is running, so its date is compared only after the first check.
// The moment of date1 itself still counts as open.
bool IsWelcomeCpInviteOpen() { return IsWelcomeCpOpen() && ServerNow() <= OpenCampaign().date1; }

static void OpenEndWindow(std::string_view title, std::string_view text) {
  Dialog::Alert(title, text, ToScene("Home")).Sound(CommonSE::enter).Show();
}

void OpenCpEndErrorWindow() { OpenEndWindow("キャンペーン期間エラー", "招待キャンペーンは終了しました"); }
void OpenInviteEndErrorWindow() { OpenEndWindow("招待期間エラー", "招待期間は終了しました"); }

bool CheckCpEndAndInviteEndWithErrorWindow() {
  if (IsWelcomeCpInviteOpen()) return false;
  // If the campaign is still running, only the invitations can be over.
  IsWelcomeCpOpen() ? OpenInviteEndErrorWindow() : OpenCpEndErrorWindow();
  return true;
}

// The reference points into the stored data, so get it anew after a request rather than keeping
// it.
Veteran& VeteranInfo() { return Store().welcome_info->veteranWelcomeInfo.value(); }
Beginner& BeginnerInfo() { return Store().welcome_info->beginnerWelcomeInfo.value(); }

void InstantiateRewardIcons(const RewardGroup& rewardGroup, Object& parent, float rewardIconScale, int limit) {
  for (const RewardInfo& reward : rewardGroup.info | std::views::take(limit)) {
    PresentItem& icon = Home::AddRewardIcon(reward, parent, rewardIconScale);
    // Keeps the icons in the order of the group, behind what the parent already holds.
    icon.object.SetAsLast();
    icon.SetAutoMainImageScale();
    if (reward.type != RewardType::item) icon.DontTap();
  }
}

void SendFollowChanges() {
  // Runs when the campaign's window is destroyed, at which point the data manager may be gone
  // already.
  if (const auto& store = DataManager::Instance()) store->FriendInfo->UpdateFriendApi({}, false);
}

void CopyWelcomeCode(const std::string& welcomeCode) {
  if (!CheckCpEndAndInviteEndWithErrorWindow()) Device().CopyToClipboard(welcomeCode);
}

// Takes the code by value because the text is built after a wait, when the caller's string may no
// longer exist.
Task<> ShareWelcomeCode(std::string welcomeCode) {
  if (CheckCpEndAndInviteEndWithErrorWindow()) co_return;
  const std::string fileName = fmt::format(WELCOME_SHARE_IMAGE_FILE_NAME, OpenCampaign().id);
  const Asset<Sprite> picture = co_await WithLoadingScreen(ResourceManager::Instance()->GetSpriteAsync(fileName));
  // Without the picture, nothing is shared, and the failure shows only in the log.
  if (!picture) co_return Debug::LogError("WelcomeCP Share Image Load Failed: " + fileName);
  const std::string text = fmt::format(
      "魔法舎でいっしょに物語を読みませんか？\n招待コード「{}」を入力すると、贈りものが届きます♪", welcomeCode);
  Util::ShareToSocialMedia(text, Util::StoreURL(), picture);
}

}  // namespace WelcomeCp::WelcomeCpUtil
