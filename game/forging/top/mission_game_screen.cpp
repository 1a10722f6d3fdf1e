// The tab "Mission": the training ground's three modes, its leagues, and what today's practice drops.
#include "battle/leagues_view.h"
#include "data/battle/leagues.h"
#include "data/data_manager.h"
#include "data/forging/parties.h"
#include "data/forging/practice_tables.h"
#include "data/forging/stage_progress.h"
#include "data/home/home_screen_display_info.h"
#include "data/mission/mission_select_info.h"
#include "data/player/tutorial_util.h"
#include "forging/stages/stage_ways.h"
#include "forging/top/guides.h"
#include "framework/windows/dialog.h"
#include "popup/popup_manager.h"
#include "resources/help.h"
#include "shell/home_game_screen.h"
#include "shell/home_scene_controller.h"
#include "util/features.h"
#include "util/storage/settings.h"

using namespace Manager;
using namespace TutorialUtil;

class MissionGameScreen : public HomeGameScreen {
 public:
  Task<> OpenScreen() override {
    InitMissionTop();
    ReopenDisasters();
    if (TutorialEnd()) StartTask(PopupManager::ShowRankPackNotification());
    return FadeIn();
  }

  static void Describe(Description& d) {
    using T = MissionGameScreen;
    d.Members<&T::practice, &T::trial, &T::trainingCpText, &T::challengeMask, &T::limitedStageMask, &T::limitedStage,
              &T::limitedStageNewNoticeObj, &T::sageLeagueRankView, &T::practiceWinnerRankView, &T::OnTraining,
              &T::rivalStages, &T::OnRivalStages, &T::disasters, &T::OnDisasters, &T::OpenReleaseMissionWindow,
              &T::OpenReleaseLimitedStageWindow, &T::HelpButton, &T::OnBackButton>();
  }

 private:
  void InitMissionTop() {
    const DataManager& store = Store();
    trainingCpText->SetText(Forging::PracticeCampaignText());
    disasters->SetActive(store.mission_select_info->HaveYakusaiEventCurrentTime());
    rivalStages->SetActive(!IsLessForgingTutorialState(AfterPractice));
    challengeMask->SetActive(IsLessForgingTutorialState(AfterPractice));
    limitedStageMask->SetActive(IsLessForgingTutorialState(BeforeTrial));
    limitedStage->SetActive(!store.forging_limited_stages->campaigns.empty());
    limitedStageNewNoticeObj->SetActive(store.forgingLimitedPartyData->IsShowHomeNewFlag());
    sageLeagueRankView->Show(*store.sage_league);
    practiceWinnerRankView->Show(*store.practice_winner);
    if (IsLessForgingTutorialState(BeforePractice))
      Forging::OpenIntroduction({practice, trial, sageLeagueRankView->object, practiceWinnerRankView->object},
                                object.Parent());
    ShowReleaseOnce();
  }

  // The player has put a fight off that began there.
  void ReopenDisasters() {
    using enum HomeScreenDisplayInfo::MissionScreenName;
    if (Store().homeScreenDisplayInfo->GetMissionScreen() != VisitationStageSelect) return;
    if (disasters->IsActiveSelf()) return OnDisasters();
    Store().homeScreenDisplayInfo->ResetMissionScreen();
  }

  static void ShowReleaseOnce() {
    using Util::PPKeys::ShowChallengeReleasePopup;
    if (IsLessForgingTutorialState(AfterPractice) || Util::LoadInt(ShowChallengeReleasePopup, 0) != 0) return;
    Util::SaveInt(ShowChallengeReleasePopup, 1);
    Util::Save();
    Dialog::Notice("確認", "力試し機能が開放されました。").BlueTitle().Show();
  }

  void OnTraining() { StartTask(Forging::GoToPractice()); }

  void OpenReleaseMissionWindow() {
    if (IsLessForgingTutorialState(AfterPractice))
      return Dialog::Notice("力試し", "「訓練」を1回行うと開放されます。").Show();
    HomeSceneController::Instance()->ChangeScreen("MissionChallenge");
  }

  void OpenReleaseLimitedStageWindow() {
    if (IsLessForgingTutorialState(BeforeTrial))
      return Dialog::Notice("期間限定ステージ", "「訓練」と「力試し」の説明を終えると開放されます。").Show();
    HomeSceneController::Instance()->ChangeScreen("MissionLimitedStage");
  }

  void OnRivalStages() { Features::OpenMissionStages(*HomeSceneController::Instance()->ScreenRect); }
  void OnDisasters() { Features::OpenDisasterList(*HomeSceneController::Instance()->ScreenRect); }
  void HelpButton() { Util::OpenHelpWindow(Util::HelpType::Mission); }
  void OnBackButton() { HomeSceneController::Instance()->ChangeScreen("Home"); }

  Ref<Text> trainingCpText;
  Ref<Object> disasters, rivalStages, practice, trial, challengeMask, limitedStageMask, limitedStage,
      limitedStageNewNoticeObj;
  Ref<LeagueRankView> sageLeagueRankView, practiceWinnerRankView;
};

static const HomeTab<MissionGameScreen> top("Mission");
