// How Home handles the player's running training run, and the conditions for opening the training tab in tutorials.
#include "data/data_manager.h"
#include "data/game_data.h"
#include "data/home/home_screen_display_info.h"
#include "data/mission/my_mini.h"
#include "data/player/player_main_info.h"
#include "data/player/tutorial_util.h"
#include "data/training/training_auto_info.h"
#include "data/training/user_training_data.h"
#include "framework/windows/dialog.h"
#include "net/api_manager.h"
#include "net/training_api.h"
#include "resources/dialogs.h"
#include "resources/error_manager.h"
#include "resources/scene_manager.h"
#include "shell/home_main_game_screen.h"
#include "shell/home_scene_controller.h"
#include "shell/stamina.h"
#include "training/saves/save_files.h"
#include "training/tutorial/forced/interrupted_run.h"
#include "tutorial/mini_tutorial_controller.h"

using namespace Manager;
using namespace TutorialUtil;
using PartyShowStatus = HomeScreenDisplayInfo::PartyShowStatus;

namespace {

// New tutorial runs start at 24. A run still going at 23 is not restarted by IkuseiTutorialCheck,
// only stopped.
constexpr ResinId formerTutorialSpot{23}, tutorialSpot{24};

const UserTrainingData& Run() { return *Store().user_training_data; }

// The scene loads only from the request's callback. The shared pointer keeps last alive until
// then; it is null if no run was interrupted.
void BeginTutorialRun(std::shared_ptr<Ikusei::InterruptedRun> last) {
  ApiManager::Instance()->Post(TrainingStartApi(tutorialSpot, party::IkuseiPartyNo::Party1, IkuseiCardSlotType::None,
                                                -1, "", {}, ItemID(-1), TrainingTutorialGoalId(0)),
                               Unowned{[last] { SceneManager::Instance()->LoadSceneWithData("Ikusei", last); }});
}

void OpenKobetsuTpNotEnough() {
  Dialog::Notice("確認", "TPが不足しているので\n育成チュートリアルを\n開始できません").Sound(CommonSE::cancel).Show();
}

// Returns the dialog without showing it, so the caller has to call Show(). The view is stored
// before the change so that the party tab can find it, and the controller is looked up on the tap
// because Home may be gone by then.
Dialog OfferPartyTab(std::string_view text, std::string_view label, PartyShowStatus view) {
  const auto go = [view] {
    Store().homeScreenDisplayInfo->SetPartyScreen(view, -1);
    if (const auto& home = HomeSceneController::Instance()) home->ChangeScreen("Party");
  };
  return Dialog("確認", text).Button("キャンセル", Dialog::blue).Button(label, Dialog::pink, Unowned{go}).ClosesWith(1);
}

}  // namespace

// ---- the run

bool HomeSceneController::CheckIkuseiData() {
  // True means that the training scene may be entered. Without a run that holds only at tutorial
  // value flag_ikusei; otherwise a leftover save is deleted.
  if (!Run().IsIkusei()) {
    if (TutorialValue() == flag_ikusei) return true;
    DeleteIkuFukkiData();
    return false;
  }
  if (GameData::trainingAutoHomeInfo->IsTrainingAuto()) return false;
  // A run can be continued from its save file, or without one while it is in part 1. A run in part
  // 3 with no file, for example, is stopped without a message.
  if (Ikusei::IkuseiUtil::CheckComeBackFile() || Run().part_num == 1) return true;
  StopIkusei(false, {});
  return false;
}

// The save is deleted and then is called only after the stop request has been answered, so code
// placed after a call to this runs before either.
void HomeSceneController::StopIkusei(bool showMessage, Callback<> then) {
  const auto stopped = [=, this] { IkuseiStopResultWin(showMessage, then); };
  ApiManager::Instance()->Post(TrainingStopApi(), {*this, stopped});
}

// Without a message, then runs at once; with one, it is handed to the dialog. The save is already
// deleted in both cases.
void HomeSceneController::IkuseiStopResultWin(bool showMessage, Callback<> then) {
  DeleteIkuFukkiData();
  if (!showMessage) return then();
  Dialog::Notice("確認", "育成が中止されました。", std::move(then)).Show();
}

void HomeSceneController::DeleteIkuFukkiData() {
  Ikusei::IkuseiUtil::DeleteSaveFile();
  // home_screen is unset until SetUpGameScreen has created the tabs.
  if (home_screen) home_screen->RefreshIkuseiChuuIcon();
}

void HomeSceneController::GoIkuseiSpot() {
  // Must come first: CheckIkuseiData also returns false for a run in automatic training, which
  // would end in the fatal error below.
  if (GameData::trainingAutoHomeInfo->IsTrainingAuto()) return WindowsUtil::ShowTrainingAutoDoingNotMoveWin();
  if (CheckIkuseiData()) return LoadOtherScene("Ikusei");
  ErrorManager::Instance()->FatalError("7426", "", false);
}

// ---- the tutorials

// Restarts the training run of the forced tutorial from its beginning. Returns true if it does.
bool HomeSceneController::IkuseiTutorialCheck() {
  // Here the tutorial goes back to flag_home1 and false tells the caller that no new run begins.
  if (Run().IsIkusei() && Run().resin_id == formerTutorialSpot) {
    SetForceTutorialValue(flag_home1);
    StopIkusei(false, {});
    return false;
  }
  // A running run has to be stopped on the server before the new one starts, so the start waits in
  // the callback. With no run there is nothing to wait for: the save is deleted and the start is
  // posted immediately.
  if (Run().IsIkusei())
    StopIkusei(false, [] { BeginTutorialRun(std::make_shared<Ikusei::InterruptedRun>()); });
  else
    IkuseiStopResultWin(false, [] { BeginTutorialRun(nullptr); });
  return true;
}

// Returns true if a tutorial or a notice is shown instead of the training tab.
bool HomeSceneController::IkuseiKobetsuTutorialCheck() {
  if (!NeedKobetsuTutorial(KobetsuType::Ikusei)) return false;
  // TP matters only for starting a run; a player with one under way passes even with too little.
  if (!Run().IsIkusei() && RecoverStored(StaminaKind::TP).points < Ikusei_Kobetsu_Need_TP) {
    OpenKobetsuTpNotEnough();
    return true;
  }
  // The first tutorial is marked as ended only when the request has been answered. Until then true
  // keeps GetCanOpenScreenByName at Home.
  if (NeedKobetsuTutorial(KobetsuType::PreCardSeichou) || NeedKobetsuTutorial(KobetsuType::CardSeichou)) {
    const auto itemsCame = [this] {
      EndKobetsuTutorial(KobetsuType::PreCardSeichou);
      home_screen->SetPreCardGrowKobetsuTutorialPass();
    };
    ApiManager::Instance()->Post(TutorialIkuseiStart(), {*this, itemsCame});
    return true;
  }
  // The flag lets one request through and is cleared by it. If the tutorial is still needed next
  // time, it is shown again. The flag isn't touched when the tutorial isn't needed.
  if (!NeedKobetsuTutorial(KobetsuType::IkuseiSpot) || std::exchange(*ClickKobetsuTutorialIkuseiButton, false))
    return false;
  home_screen->OpenIkuseiSpotKobetsuTutorial();
  return true;
}

// ---- the limits on cards and characters

void HomeSceneController::OpenCheckCardCountTutorialWin() {
  // Counts nothing itself; the caller must already know that there are too many cards.
  OfferPartyTab(
      "育成カードの所持枚数が所持枠を超えているため\n育成チュートリアルを開始できません\n\n"
      "育成カードのお別れを行ってください",
      "パーティへ", PartyShowStatus::Party)
      .ClosesWith(1)
      .Show();
}

bool HomeSceneController::CheckMissionCardLimit() {
  const DataManager& store = Store();
  const int count = store.my_mini->GetCardCount(), limit = store.main_info->max_mission_characters;
  // True means blocked, and reaching the limit is enough: with a limit of 100, 99 characters pass
  // and 100 don't.
  if (count < limit) return false;
  Debug::LogFormat("@Log {0} >= {1}", count, limit);
  // A tutorial in progress isn't held up by the limit; the case is only logged as an error.
  if (MiniTutorialController::Instance()) {
    Debug::LogErrorFormat("Doing Tutorial and MaxMiniChara. TutorialValue:{0}, Ikusei:{1}, Mission:{2}",
                          TutorialValue(), NeedKobetsuTutorial(KobetsuType::Ikusei),
                          NeedKobetsuTutorial(KobetsuType::Mission));
    return false;
  }
  OfferPartyTab("覚醒キャラの所持数が上限に達しています\n覚醒キャラのお別れを行なってください", "お別れへ",
                PartyShowStatus::MiniCharaWakare)
      .Show();
  return true;
}
