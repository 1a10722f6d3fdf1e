// The tab "Mission": the training ground's three modes, its leagues, and today's rewards of practice.
#include "battle/leagues_view.h"
#include "data/battle/leagues.h"
#include "data/data_manager.h"
#include "data/forging/parties.h"
#include "data/forging/practice_tables.h"
#include "data/forging/stage_progress.h"
#include "data/home/home_screen_display_info.h"
#include "data/master/server_now.h"
#include "data/mission/mission_select_info.h"
#include "data/mission/my_mini_parties.h"
#include "data/player/tutorial_util.h"
#include "engine/motion/tween.h"
#include "forging/leagues/forging_rule_window.h"
#include "forging/leagues/league_rewards.h"
#include "forging/stages/stage_ways.h"
#include "forging/top/guides.h"
#include "framework/windows/dialog.h"
#include "popup/popup_manager.h"
#include "resources/dialogs.h"
#include "resources/error_manager.h"
#include "resources/help.h"
#include "shell/home_game_screen.h"
#include "shell/home_scene_controller.h"
#include "util/features.h"
#include "util/storage/settings.h"

using namespace Manager;
using namespace TutorialUtil;

// The text for today's practice campaign.
static std::string PracticeCampaignText() {
  const DataManager& store = Store();
  // Uses the server's time, so the device's clock doesn't decide which day's text is shown.
  const int day = Forging::DayOfWeek(ServerNow());
  // A campaign for a limited period takes precedence over the regular weekly text.
  if (const auto period = store.forging_practice_period_table->IsUsePeriodCampaignText())
    return store.forging_practice_text_weekly_limited_terms_table->GetCampaignText(*period, day);
  return store.forging_practice_drop_weekly_table->GetCampaignText(day);
}

class MissionGameScreen : public HomeGameScreen {
 public:
  // Subscribes and starts an endless loop, so a second call would leave two loops running. What
  // depends on the player's progress is refreshed in OpenScreen instead.
  void InitScreen() override {
    HomeSceneController::Instance()->onDisasterOver.Add(*this, [this] { ShowDisasters(); });
    StartTask(ShowDropsOfToday());
  }
  Task<> OpenScreen() override {
    InitMissionTop();
    // Must follow InitMissionTop, which decides whether the button for disasters is active.
    ReopenDisasters();
    // Started but not awaited, so the fade-in doesn't wait for the popup.
    if (TutorialEnd()) StartTask(PopupManager::ShowRankPackNotification());
    return FadeIn();
  }

  static void Describe(Description& d) {
    using T = MissionGameScreen;
    d.Members<&T::practice, &T::trial, &T::trainingCpText, &T::challengeMask, &T::limitedStageMask, &T::limitedStage,
              &T::limitedStageNewNoticeObj, &T::sageLeagueRankView, &T::practiceWinnerRankView, &T::OnTraining,
              &T::rivalStages, &T::OnRivalStages, &T::disasters, &T::OnDisasters, &T::OpenReleaseMissionWindow,
              &T::OpenReleaseLimitedStageWindow, &T::fukidashiObjects, &T::OnLeagueRewardButton, &T::OpenRuleWebview,
              &T::HelpButton, &T::OnBackButton>();
  }

 private:
  void InitMissionTop() {
    const DataManager& store = Store();
    ShowDisasters();
    // Visible once the first practice is done, or earlier if the player can already form a full
    // party.
    rivalStages->SetActive(!IsLessForgingTutorialState(AfterPractice) || HasTenForParty());
    // The two masks follow different states: trials open after the first practice, limited stages
    // only from BeforeTrial on. The buttons under them check the same states again.
    challengeMask->SetActive(IsLessForgingTutorialState(AfterPractice));
    limitedStageMask->SetActive(IsLessForgingTutorialState(BeforeTrial));
    limitedStage->SetActive(!store.forging_limited_stages->campaigns.empty());
    limitedStageNewNoticeObj->SetActive(store.forgingLimitedPartyData->IsShowHomeNewFlag());
    sageLeagueRankView->Show(ProgressOf(*store.sage_league, *store.sage_league_rank_table),
                             store.sage_league->league_end_time);
    practiceWinnerRankView->Show(ProgressOf(*store.practice_winner, *store.practice_winner_rank_table),
                                 store.practice_winner->league_end_time);
    StartAnimations();
    // The braces fill TopParts by position, so their order must match its fields; challengeMask
    // serves as the lock that the guide hides for a while.
    if (IsLessForgingTutorialState(BeforePractice))
      Forging::OpenIntroduction(
          {practice, trial, sageLeagueRankView->object, practiceWinnerRankView->object, challengeMask},
          object.Parent());
    if (!IsLessForgingTutorialState(AfterPractice)) StartTask(ShowReleasesOnce());
  }

  // The rewards change at midnight, when the tab may be open.
  Task<> ShowDropsOfToday() {
    // The wait is in the loop's last part, so the text is set at once and then every second.
    for (;; co_await Seconds(1)) trainingCpText->SetText(PracticeCampaignText());
  }

  void ShowDisasters() { disasters->SetActive(Store().mission_select_info->HaveYakusaiEventCurrentTime()); }

  // The buttons of unlocked modes pulse for as long as the tab is open.
  void StartAnimations() {
    // In the order of fukidashiObjects, which must not have more entries than these three.
    const std::array isOpen{true, !IsLessForgingTutorialState(AfterPractice), !IsLessForgingTutorialState(BeforeTrial)};
    for (size_t mode = 0; mode < fukidashiObjects.size(); ++mode) {
      // Opening the tab again would otherwise add a second endless tween, starting from whatever
      // scale the first had reached.
      KillTweensOf(*fukidashiObjects[mode]);
      fukidashiObjects[mode]->SetLocalScale(1);
      if (isOpen[mode])
        ScaleTo(*fukidashiObjects[mode], 1.04f, 3).SetEase(Ease::InOutSine).SetLoops(-1, Loop::BackAndForth);
    }
  }

  // Before the first practice, a guide leads to the rivals and lets the player choose a leader. This needs nine
  // members, and a tenth character.
  static bool HasTenForParty() {
    constexpr int firstParty = 1;
    const auto& rows = Store().my_mini_parties->GetPartyRowIds(firstParty);
    // Skips the first row, the leader's, which may still be empty; -1 marks an empty place. With
    // ten rows, places 2 to 10 must be filled and ten cards owned: nine cards, or a -1 in the
    // fifth row, give false. The list must have at least one row.
    return !std::count(rows.begin() + 1, rows.end(), -1) && Store().my_mini->GetCardCount() >= std::ssize(rows);
  }

  // Opens the disasters again for a player who returns from there without a battle.
  void ReopenDisasters() {
    using enum HomeScreenDisplayInfo::MissionScreenName;
    if (Store().homeScreenDisplayInfo->GetMissionScreen() != VisitationStageSelect) return;
    // If the disasters have ended meanwhile, the remembered screen is cleared instead, so that
    // later visits don't try again.
    if (disasters->IsActiveSelf()) return OnDisasters();
    Store().homeScreenDisplayInfo->ResetMissionScreen();
  }

  // The first practice unlocks both, and often brings a new rank, which is announced first. Home announces the magical
  // house, too, unless it was announced here.
  static Task<> ShowReleasesOnce() {
    co_await NextFrame();  // Home has requested its popups by then
    co_await PopupManager::Instance()->UntilShown();
    if (Util::IsFirstTime(Util::PPKeys::ShowChallengeReleasePopup)) co_await Announce("力試し機能が開放されました。");
    // The key is asked for only once the house is available, so an earlier visit doesn't touch it.
    // The first announcement is awaited, so the two dialogs don't overlap.
    if (CanMahousha() && Util::IsFirstTime(Util::PPKeys::MAHOUSHA_TEST_FLAG))
      co_await Announce("魔法舎機能が解放されました。");
  }
  // Takes the text by value, so the coroutine owns it while the dialog is open.
  static Task<> Announce(std::string text) { co_await Dialog::Notice("確認", std::move(text)).BlueTitle().Ask(); }

  void OnTraining() { StartTask(Forging::GoToPractice()); }

  void OpenReleaseMissionWindow() {
    // A locked mode still reacts to its button, but explains the condition instead of changing the
    // screen.
    if (IsLessForgingTutorialState(AfterPractice)) return ReleaseConditionWin::OpenTrialConditionWin();
    HomeSceneController::Instance()->ChangeScreen("MissionChallenge");
  }

  void OpenReleaseLimitedStageWindow() {
    // Tells the window whether the first practice is already done, since the player may lack
    // either step.
    if (IsLessForgingTutorialState(BeforeTrial))
      return ReleaseConditionWin::OpenLimitedStageConditionWin(!IsLessForgingTutorialState(AfterPractice));
    // One campaign for which the check returns true is enough to stay on this tab.
    for (const int campaign : Store().forging_limited_stages->GetCurrentCampaignIds())
      if (ErrorManager::Instance()->CheckLimitStageEndWin(campaign)) return;
    HomeSceneController::Instance()->ChangeScreen("MissionLimitedStage");
  }

  // Like the windows below, this opens in the area of the Home controller, not inside the tab's
  // own object.
  void OnRivalStages() { Features::OpenMissionStages(*HomeSceneController::Instance()->ScreenRect); }
  void OnDisasters() { Features::OpenDisasterList(*HomeSceneController::Instance()->ScreenRect); }
  void OnLeagueRewardButton() {
    Instantiate<Forging::LeagueItemWindow>(HomeSceneController::Instance()->ScreenRect.Get()).Open();
  }
  void OpenRuleWebview() {
    Instantiate<Forging::ForgingRuleWindow>(HomeSceneController::Instance()->ScreenRect.Get()).Open();
  }
  void HelpButton() { Util::OpenHelpWindow(Util::HelpType::Mission); }
  void OnBackButton() { HomeSceneController::Instance()->ChangeScreen("Home"); }

  Ref<Text> trainingCpText;
  Ref<Object> disasters, rivalStages, practice, trial, challengeMask, limitedStageMask, limitedStage,
      limitedStageNewNoticeObj;
  std::vector<Ref<Object>> fukidashiObjects;  // practice, trials, limited stages
  Ref<LeagueRankView> sageLeagueRankView, practiceWinnerRankView;
};

static const HomeTab<MissionGameScreen> top("Mission");
