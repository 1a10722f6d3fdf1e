// The conditions for opening Home's tabs.
#include "data/april/af_util.h"
#include "data/data_manager.h"
#include "data/events/event_info.h"
#include "data/player/tutorial_util.h"
#include "framework/windows/dialog.h"
#include "home/banners/home_banners.h"
#include "minigames/shell/af_takeovers.h"
#include "resources/dialogs.h"
#include "shell/home_main_game_screen.h"
#include "shell/home_scene_controller.h"

using namespace Manager;
using TutorialUtil::KobetsuType;

// With both flags set, the two tutorials stand on separate lines; with one, no line break is added
// after it.
static void OpenEventTopWarning(bool needsTraining, bool needsMission) {
  std::string text = "<color=#ff1568>イベントに参加するためには　\n下記の条件を満たす必要があります</color>\n\n";
  if (needsTraining) text += "「育成」チュートリアルを行う";
  if (needsTraining && needsMission) text += "\n";
  if (needsMission) text += "鍛錬場の「訓練」チュートリアルを行う";
  text += ReleaseConditionWin::WayToTraining();
  Dialog::Notice("イベント参加条件", text).BlueTitle().OrTapBeside().Show();
}

static void InsEndMultipleEventWin() {
  Dialog::Notice("イベント終了", "選択復刻イベントは終了しました").BlueTitle().Show();
}

// Returns a screen in every case, never a refusal as such: the caller recognises one only by
// getting Home or the screen already open. While actualScreen is unset, Home stands in for it.
HomeGameScreen& HomeSceneController::GetCanOpenScreenByName(std::string_view screenName) {
  HomeGameScreen& home = Screen("Home");
  HomeGameScreen& open = actualScreen ? *actualScreen : home;
  if (screenName == "Ikusei" && IkuseiKobetsuTutorialCheck()) return home;
  if (screenName == "Mission" && !TutorialUtil::CanMission()) return home;
  if (screenName == "Event" && !CanEventScreen()) return open;
  return CanLoadScene(screenName) ? Screen(screenName) : open;
}

// Each way to false but the first shows the player something: the warning, the notice of the end,
// or the selection window. The first only logs.
bool HomeSceneController::CanEventScreen() {
  const EventInfo& events = *Store().event_info;
  if (!events.IsEvent()) {
    Debug::Log(
        "未実装の処理(イベントは終了しています)\n"
        "イベントはHomeAPIが更新されるまで開催中と判定されるが、更新後はボタンは表示されなくなるためここに来ることはない。");
    return false;
  }
  const bool needsTraining = TutorialUtil::NeedKobetsuTutorial(KobetsuType::Ikusei);
  const bool needsMission = TutorialUtil::NeedKobetsuTutorial(KobetsuType::PreMission);
  if (!TutorialUtil::TutorialEnd() || needsTraining || needsMission) {
    OpenEventTopWarning(needsTraining, needsMission);
    return false;
  }
  // An id other than 0 means that a replay event has been chosen, so there is nothing left to ask.
  // Other event types pass whatever their id is.
  if (events.GetEventType() != EventType::multipleReplayEvent || int(events.GetMultipleReplayId()) != 0) return true;
  // Asked only while no choice has been made, to keep the selection window from opening for an
  // event that is over.
  if (events.IsEndEvent()) {
    InsEndMultipleEventWin();
    return false;
  }
  home_screen->homeEventStart->OpenMultipleReplayEventWindow();
  if (actualScreen != home_screen.Get())
    Debug::Log("未実装の処理(ホームシーン以外で選択復刻イベント選択ウインドウを表示しようとしています)");
  return false;
}

// The two refusals differ for the player: one notice says that the house is outside its period,
// the other window deals with what is needed to unlock it.
bool HomeSceneController::CanLoadScene(std::string_view sceneName) {
  if (sceneName != "MagicalHouse") return true;
  if (!Store().maho_sha_open_flag) {
    Dialog::Notice("確認", "公開期間外です").BlueTitle().Show();
    return false;
  }
  if (TutorialUtil::CanMahousha()) return true;
  ReleaseConditionWin::OpenMagicalHouseConfirmWin();
  return false;
}

// Both conditions must hold: no change of date reported, and CheckIsPlayedMiniGame() true.
// ChangeScreen can still ignore the request if a change is under way.
void HomeSceneController::OpenAfMiniGame() {
  if (!AfUtil::DateChangeCheck() && AfHomeSceneController::CheckIsPlayedMiniGame()) ChangeScreen("AfMiniGame");
}
