#include "home/main/opening_notices.h"

#include "data/campaigns/collect_item_campaign.h"
#include "data/data_manager.h"
#include "data/home/home_screen_display_info.h"
#include "data/home/news.h"
#include "data/house/mahousha_info.h"
#include "data/items/rewards.h"
#include "data/player/player_main_info.h"
#include "data/player/tutorial_util.h"
#include "data/shops/item_shop.h"
#include "data/stories/stamp_rally.h"
#include "data/training/user_training_data.h"
#include "data/voices/phonograph.h"
#include "engine/answer.h"
#include "framework/windows/dialog.h"
#include "home/daily/login_bonus/login_bonus.h"
#include "home/shop/mana/mana_shop_controller.h"
#include "net/api_request.h"
#include "net/seen_replies.h"
#include "popup/popup_manager.h"
#include "resources/dialogs.h"
#include "resources/help.h"
#include "resources/scene_manager.h"
#include "shell/home_main_game_screen.h"
#include "shell/home_scene_controller.h"
#include "util/features.h"
#include "util/storage/of_account.h"
#include "util/storage/pp_keys.h"
#include "util/storage/settings.h"

using namespace Manager;
using namespace TutorialUtil;
using namespace Util::PPKeys;

namespace {

Task<> Announce(std::string text) { co_await Dialog::Notice("確認", text).BlueTitle().OrTapBeside().Ask(); }

Task<> ShowQueuedPopups() {
  PopupManager& popups = *PopupManager::Instance();
  co_await popups.UntilShown();
  if (TutorialEnd()) popups.PushPopup(PopupManager::PopupType::WelcomeCpVeteranReward);
  co_await popups.UntilShown();
  Util::Save();  // saves that these popups were shown, so that Home's own popups don't repeat them
  if (Store().main_info->max_chara_slot.is_show) co_await PopupManager::OpenHasCharaUpWin();
}

Task<> ReviewTraining() {
  if (!KnowsTraining() || !Util::HasKey(NEW_USER_AND_IKUSEI_KOBETSU_OSARAI_UNFINISHED)) co_return;
  const Signal closed;
  Util::OpenHelpWindow(Util::HelpType::IkuseiKobetsuEnd, Unowned{[closed] { closed.Give(); }});
  co_await closed;
  Util::Delete(NEW_USER_AND_IKUSEI_KOBETSU_OSARAI_UNFINISHED);
  Util::Save();
}

Task<> AnnounceReleases() {
  if (KnowsTraining() && Util::IsFirstTime(CARD_GROW_TEST_FLAG))
    co_await Announce("育成カード成長機能が\n解放されました。");
  if (CanMahousha() && Util::IsFirstTime(MAHOUSHA_TEST_FLAG)) {
    co_await Announce("魔法舎機能が解放されました。");
    HomeSceneController::Instance()->SetEnabledMahoushaButton();
  }
  // Also counts as shown if the player hasn't finished the magical house's tutorial.
  if (PhonographVoiceInfo::IsRelease() && Util::IsFirstTime(ShowPhonographReleasePopup) &&
      Store().mahousha_info->tutorial_status == MagicalHouseTutorial::Finish)
    co_await Announce("蓄声機が解放されました。\n蓄声機は魔法使いの部屋から確認できます。");
  if (Store().user_training_data->IsNeedShowTrainingAutoUnlockPopup()) {
    co_await WindowsUtil::ShowTrainingAutoReleasePopup();
    Store().user_training_data->SetShowedTrainingAutoUnlockPopup();
    SeenReplies::NoteNotice("user/training_data/training_auto_released_info");
  }
}

Task<> AnnounceOffers() {
  const bool hasPacks = TutorialEnd() && !Store().ManaShopPackInfo->GetNotificationInfo().empty();
  if (hasPacks) co_await PopupManager::ShowRankPackNotification();
  // A pack may have led the player to the shop of mana stones, which opens when its request is done.
  const auto isInShop = [&] { return (hasPacks && ApiRequest::IsAnyOpen()) || Home::ManaShopController::Instance(); };
  if (isInShop()) SceneManager::Instance()->FadeCurtainOut();
  co_await Until([&] { return !isInShop(); });
  if (Features::HomeScreenName() != "Home") co_return;
  if (Store().collectItemCpData->IsGetReward()) {
    const CollectItemCpData::Reward reward = Store().collectItemCpData->GetFirstGetReward();
    co_await PopupManager::ShowCollectItemGetReward(
        reward.rewardItemCount, Store().reward_group_table->GetInfo(RewardGroupId(reward.rewardGroupId)));
  }
  if (!Store().caulis_epilogue_ids.empty()) co_await PopupManager::ShowCaulisEpilogueNotification();
}

void ReturnToShop() {
  if (Store().item_shop_info->HasSpecialShop() && Store().homeScreenDisplayInfo->special_shop_open)
    HomeSceneController::Instance()->home_screen->OpenSpecialShop();
}

// Whether the player is on the main screen with no window open. Otherwise, notices would interrupt them.
bool IsHomeFree() {
  const HomeSceneController& scene = *HomeSceneController::Instance();
  return scene.actualScreen == scene.home_screen.Get() && scene.home_screen->winParent->Children().empty();
}

// Whether the news that follow the day's log-in bonus have yet to open: another notice may have led away from Home.
Util::OfAccount<bool> areDaysNewsDue;

Task<> ShowNews() {
  HomeSceneController& scene = *HomeSceneController::Instance();
  co_await Until([&] { return scene.screenState == HomeSceneController::ScreenState::Ready; });
  if (!TutorialEnd() || !IsHomeFree() || !(Store().news_info->HasNewNews() || areDaysNewsDue)) co_return;
  const bool isFirstOfDay = std::exchange(*areDaysNewsDue, false);
  scene.home_screen->OpenNews(isFirstOfDay, isFirstOfDay, {});
  co_await Until([&] { return scene.home_screen->winParent->Children().empty(); });
}

Task<int> StampRallyCompleteInfo() {
  co_return co_await Dialog("<size=24>確認</size>",
                            "<size=29>スタンプラリーが開催中です！\n\n</size>"
                            "<size=23>達成済みのスタンプラリー報酬は\nプレゼントボックスよりお受け取りください</size>")
      .BlueTitle()
      .Button("閉じる", Dialog::white)
      .Sound(CommonSE::cancel)
      .Button("<color=#45200a><size=25>スタンプラリーへ</size></color>", Dialog::orange)
      .Sound(CommonSE::enter)
      .ClosesWith(1)
      .OrTapBeside()
      .Ask();
}

// Shown once each time Home loads, until the player opens the stamp rally.
Task<> AnnounceStampRewards() {
  static Ref<HomeSceneController> toldIn;
  HomeSceneController* const home = HomeSceneController::Instance().Get();
  if (!Util::HasKey(STAMP_REWARDS_TO_TELL) || toldIn == home || !IsHomeFree()) co_return;
  toldIn = home;
  if (co_await StampRallyCompleteInfo() == 2)
    HomeSceneController::Instance()->OpenStampRallyWindow("Home", StampRallyPage{}, -1, true);
}

}  // namespace

Task<> Home::ShowOpeningNotices() {
  co_await Seconds(0.15);
  if (LoginBonus::Instance()) areDaysNewsDue = true;
  while (LoginBonus::Instance()) co_await NextFrame();
  co_await ShowQueuedPopups();
  co_await ReviewTraining();
  co_await AnnounceReleases();
  co_await AnnounceOffers();
  // A notice has led to another tab. The others follow when Home opens again, and haven't been seen yet.
  if (Features::HomeScreenName() != "Home") co_return SceneManager::Instance()->FadeCurtainOut();
  Store().stamp_rally_present_info->SetStampRallyPresentFlag();
  // Otherwise, the popups still have to be shown.
  if (TutorialEnd()) SeenReplies::NoteAll(SeenReplies::ofHome, SeenReplies::ofHome);
  Util::Save();
  ReturnToShop();
  SceneManager::Instance()->FadeCurtainOut();
  co_await ShowNews();
  co_await AnnounceStampRewards();
}

Task<> Home::ShowMiniKyaraPartyReleasePopup() { return Announce("パーティ機能（覚醒キャラ）が解放されました。"); }
