/*
 * Turns a tap on a spot into one action and shows the windows that interrupt a run. OpenSpot
 * gathers facts from the stored data, lets DecideTap choose, and then calls one of the window's
 * handlers, opens a dialog or goes to ResumeRun. The notices that a run ends share
 * AnnounceEndOfRun, which sets a flag in the stored display info before it shows a dialog whose OK
 * runs the given callback.
 */
#include "training/entry/spots/spot_dialogs.h"

#include "data/data_manager.h"
#include "data/home/home_screen_display_info.h"
#include "data/player/tutorial_util.h"
#include "data/training/user_training_data.h"
#include "framework/windows/dialog.h"
#include "resources/error_manager.h"
#include "shell/home_scene_controller.h"
#include "training/entry/ikusei_screen_controller.h"
#include "training/entry/spots/spot_util.h"
#include "util/storage/settings.h"

using namespace Manager;

namespace {

HomeScreenDisplayInfo& Remembered() { return *Store().homeScreenDisplayInfo; }

Dialog Confirmation(std::string_view text, Callback<> onOk) {
  return Dialog("確認", text).BlueTitle().Button("OK", Dialog::pink, std::move(onOk));
}

void AnnounceEndOfRun(std::string_view text, Callback<> onOk) {
  Remembered().SetIsShowPopupLimitedFinish(true);
  Confirmation(text, std::move(onOk)).ClosesWith(1).Show();
}

// Runs as the callback of StopIkusei. Both resets come before the change of screen, so the new
// screen starts from the reset state.
void RestartTutorial() {
  TutorialUtil::DeleteKobetsuTutorial(TutorialUtil::KobetsuType::IkuseiSpot);
  HomeScreenDisplayInfo::SetPlayedLastResin({});
  if (const auto& home = HomeSceneController::Instance()) home->ChangeScreen("Home");
}

void ResumeRun() {
  const auto& home = HomeSceneController::Instance();
  // Without a home scene nothing happens, and the tutorial value below stays as it is too.
  if (!home) return;
  // The reply to the start of the first run was lost, so the tutorial hasn't advanced yet.
  if (Home::IsForcedEntry()) TutorialUtil::SetForceTutorialValue(TutorialUtil::flag_ikusei);
  // The training scene is loaded only if CheckIkuseiData accepts the data; otherwise control falls
  // through to the fatal error.
  if (home->CheckIkuseiData()) return HomeSceneController::LoadOtherScene("Ikusei");
  ErrorManager::Instance()->FatalError("7426", "", false);
}

}  // namespace

void Home::OpenSpot(ResinId resinId, TrainingTutorialGoalId goalId, bool isRunOver, const SpotTapHandlers& handlers) {
  const bool isResultDue = Store().user_training_data->isResultDue;
  // A run whose result is still due skips this check, so the card limit can't keep the player from
  // finishing it.
  if (!isResultDue && HomeSceneController::CheckMissionCardLimit()) return;
  // For example, while a run at spot A goes on, a tap on A gives Resume and a tap on an open spot
  // B gives OfferStop. Without a run, B gives ChooseParty.
  switch (DecideTap({.isRunning = Store().user_training_data->IsIkusei(),
                     .isRunOver = isRunOver,
                     .isRunsSpot = Ikusei::IkuseiUtil::IsResinInTraining(resinId, goalId),
                     .hasEnded = SpotOf(resinId).IsEndRelease()})) {
    // Reached only while the current run is over: the tap is swallowed, whichever spot it hits.
    case SpotTap::Nothing:
      return;
    case SpotTap::EndOfSpot:
      return ShowEndOfSpotWindow();
    case SpotTap::EventEnded:
      return Confirmation("イベントは終了しました\nスポット選択画面に戻ります", handlers.redraw).Show();
    case SpotTap::OfferStop:  // if only the result is missing, there is nothing left to give up
      return isResultDue ? ResumeRun() : IkuseiScreenController::Instance()->IkuCancelWin(resinId);
    case SpotTap::ChooseParty:
      return handlers.chooseParty();
    case SpotTap::Resume:
      return ResumeRun();
  }
}

void Home::ShowEndOfSpotWindow() {
  AnnounceEndOfRun(
      "プレイ中の育成スポットは公開期間が終了しました\n\n<color=#ff1568>育成中のデータを覚醒します</color>",
      &ResumeRun);
}

void Home::ShowUpdateWindow() { AnnounceEndOfRun("アップデートのため\nプレイ中の育成データを覚醒します", &ResumeRun); }

void Home::ShowOldTutorialWindow() {
  Remembered().SetScreenIkuseiScreen({}, {});
  AnnounceEndOfRun(
      "最新バージョンのチュートリアルがあります。\n進行中の育成チュートリアルを中止し、\n"
      "新しいチュートリアルを開始します",
      [] {
        // The controller is looked up when OK is tapped, not when the window opens, because the
        // scene may have changed in between.
        if (const auto& home = HomeSceneController::Instance()) home->StopIkusei(false, &RestartTutorial);
      });
}

bool Home::NeedsMahoushaReleasePopup() {
  return TutorialUtil::CanMahousha() && Util::LoadInt(Util::PPKeys::MAHOUSHA_TEST_FLAG, 0) == 0;
}

void Home::ShowMahoushaReleasePopup(Callback<> func) {
  HomeSceneController::Instance()->SetEnabledMahoushaButton();
  // Saved before the notice is shown, so it doesn't come back if the app is closed while the
  // notice is open.
  Util::SaveInt(Util::PPKeys::MAHOUSHA_TEST_FLAG, 1);
  Util::Save();
  Dialog::Notice("確認", "魔法舎機能が解放されました。", std::move(func)).BlueTitle().Show();
}
