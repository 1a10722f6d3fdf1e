/*
 * Runs the game from loading to leaving. InitController starts Prepare, which loads the files and
 * opens the pages where the player picks a character and a stage. The start button runs one round
 * in Play: the pages fade out, the main view plays, a win is reported and shown in the result
 * window, and then the pages return unless the player leaves. The chosen stage and the picker's
 * figure are shared by these steps, so both must stay the same while a round runs.
 */
#include "minigames/af2023/af2023_mini_game_controller.h"

#include "data/april/af2023_user_info.h"
#include "data/data_manager.h"
#include "engine/description.h"
#include "engine/draw/image.h"
#include "engine/motion/tween.h"
#include "engine/templates/templates.h"
#include "engine/text/text.h"
#include "engine/widgets/canvas_group.h"
#include "framework/objects.h"
#include "minigames/af2023/af2023_main_view.h"
#include "minigames/af2023/af2023_mini_game_record_window.h"
#include "minigames/af2023/af2023_mini_game_util.h"
#include "minigames/af2023/af2023_result_window.h"
#include "minigames/common/chara_picker.h"
#include "minigames/shell/april_game.h"
#include "net/api_manager.h"
#include "net/april_fool_api.h"
#include "net/post_and_wait.h"
#include "resources/audio_manager.h"
#include "resources/help.h"
#include "resources/resource_manager.h"

using namespace Manager;

namespace Aprilfool2023 {

using namespace Af2023MiniGameUtil;

static AfMiniGameControllerBase& Create() { return Instantiate<Af2023MiniGameController>(); }
static const AprilGame game({.year = AfYear::Y23,
                             .create = Create,
                             .doorSound = "af_minigame_4th_door_tap_se",
                             .titleVoice = TitleVoice,
                             .titleFiles = GetTitleLoadResourceFiles});

void Af2023MiniGameController::Init() {
  object.SetActive(false);
  LoadMstData();
}

void Af2023MiniGameController::InitController() { StartTask(Prepare()); }

Task<> Af2023MiniGameController::Prepare() {
  // If this request fails, Prepare ends before ShowGame, and none of the pages open.
  if (co_await ApiManager::Instance()->PostAsync(AF2023InfoAPI()) != ApiManager::APIResult::Success) co_return;
  co_await ResourceManager::Instance()->LoadObjectbyListAsync(GetGameLoadResourceFiles());
  // This must be read before SetPlayed, or the rules would not open by themselves on the first
  // visit.
  const bool isFirst = !AfUtil::OncePlayedMiniGame();
  AfUtil::SetPlayed();
  ChangeTapEffectEnabled(false);
  ShowGame();
  picker->ChooseAnyone();
  ShowPages();
  if (isFirst) OpenRule();
}

// ---- choosing

void Af2023MiniGameController::ShowPages() {
  AudioManager::Instance()->PlayBgm(OutGameBgm, {}, 0.7f);
  // These three lines undo what Play and CloseToGame did to the pages: they were locked, faded to
  // 0 and switched off.
  outGame->object.SetActive(true);
  outGame->SetInteractable(true);
  outGame->SetAlpha(1);
  OpenTopWindow();
}

void Af2023MiniGameController::OpenTopWindow() {
  topView->SetActive(true);
  stageSelectView->SetActive(false);
  picker->ShowChosenCountry();
  WipeBackground(bgSprites.front());
}

void Af2023MiniGameController::OpenStageSelectWindow() {
  topView->SetActive(false);
  stageSelectView->SetActive(true);
  characterIcon->SetSprite(picker->Face());
  ShowStage();
}

void Af2023MiniGameController::OnSelectStage(int chosen) {
  // The new stage is stored in either case, but a tap on the stage that is already selected
  // doesn't start the wipe again.
  if (std::exchange(stage, Stage(chosen)) != Stage(chosen)) ShowStage();
}

// Shows the selected stage, with a hint that names the longest time for the grade S.
void Af2023MiniGameController::ShowStage() {
  const int seconds = Store().af2023_result_table->GetStageRankInfo(stage, Grade::A).Time / 1000;
  const std::string left = fmt::format("{:02}秒以内！", seconds % 60);
  // Stages count from 1 and the lists from 0, so stage 1 uses the first mark, ship and background.
  ShowOnly(stageMarks, int(stage) - 1);
  // A limit of 90 seconds is written as 1分30秒, and one of 45 seconds as 45秒 without minutes.
  hintText->SetText(seconds < 60 ? "目指せ" + left : fmt::format("目指せ{}分{}", seconds / 60, left));
  shipImage->SetSprite(shipSprites.at(int(stage) - 1));
  WipeBackground(bgSprites.at(int(stage) - 1));
}

// Wipes the previous background from right to left, which uncovers the new one.
void Af2023MiniGameController::WipeBackground(const Asset<Sprite>& next) {
  // The mask must copy the old picture before bg gets the new one. It then covers bg fully and
  // shrinks to nothing in half a second.
  bgMask->SetSprite(bg->GetSprite());
  bgMask->SetFillAmount(1);
  bg->SetSprite(next);
  FillTo(*bgMask, 0, 0.5);
}

void Af2023MiniGameController::OpenRule() {
  Util::OpenHelpWindow(Util::HelpType::AprilFool2023, {}, true, CommonSE::af2023_tap_se, CommonSE::af2023_cancel_se);
}

void Af2023MiniGameController::OpenRecordWindow() { Instantiate<Af2023MiniGameRecordWindow>(&object).Open(); }

// ---- playing

void Af2023MiniGameController::OnStartButton() { StartTask(Play()); }

Task<> Af2023MiniGameController::Play() {
  // Locks the pages so that a second tap can't start another round during the request. A failed
  // request unlocks them again; otherwise ShowPages does it after the round.
  outGame->SetInteractable(false);
  if (co_await ApiManager::Instance()->PostAsync(AF2023InfoAPI()) != ApiManager::APIResult::Success) {
    outGame->SetInteractable(true);
    co_return;
  }
  co_await Until([this] { return picker->HasFigure(); });
  co_await CloseToGame();
  AudioManager::Instance()->PlayBgm(InGameBgm, {}, 0.7f);

  const std::optional<int> clearTime = co_await mainView->Play(stage, *picker);
  if (clearTime) {
    // The clear scene plays while the result is being sent. The scene is then awaited, so a quick
    // reply doesn't cut it short.
    const Work showing = StartTask(mainView->ShowClear());
    co_await Report(*clearTime);
    co_await showing.End();
  }
  mainView->Close();
  if (clearTime) {
    // The result window answers false if the player wants to stop. That ends the round here,
    // without going back to the pages.
    if (!co_await resultWindow->Show(stage, *picker, *clearTime)) co_return Leave();
    (void)co_await PostAndWait(AF2023InfoAPI());
  }
  picker->TakeBack();
  resultWindow->object.SetActive(false);
  ShowPages();
}

// Lets the ship sail out of the screen before the game starts.
Task<> Af2023MiniGameController::CloseToGame() {
  constexpr float beside = 640;
  Object& ship = shipImage->object;
  const Vec3 place = ship.LocalPosition();
  co_await MoveXTo(ship, beside, 0.9).SetEase(Ease::InQuad);
  co_await FadeTo(*outGame, 0, 0.3);
  outGame->object.SetActive(false);
  // The ship returns to its place only when the pages are switched off, so the jump isn't seen and
  // the next ShowPages finds it where it belongs.
  ship.SetLocalPosition(place);
}

Task<> Af2023MiniGameController::Report(int clearMilliseconds) {
  Af2023UserInfo& records = *Store().af2023_user_info;
  (void)co_await PostAndWait(AF2023ResultAPI(picker->Chosen(), int(stage), clearMilliseconds));
  // The flag is read after the request has been awaited. The result window reads the same flag
  // later, so Report must be finished before it is shown.
  if (records.NewRecordFlag) records.SetNewRecordFlag(stage, clearMilliseconds);
}

void Af2023MiniGameController::Describe(Description& d) {
  using T = Af2023MiniGameController;
  d.Members<&T::outGame, &T::topView, &T::stageSelectView, &T::picker, &T::stageMarks, &T::hintText, &T::bg, &T::bgMask,
            &T::shipImage, &T::characterIcon, &T::bgSprites, &T::shipSprites, &T::mainView, &T::resultWindow>();
  d.Members<&T::OpenStageSelectWindow, &T::OpenTopWindow, &T::OnSelectStage, &T::OnStartButton, &T::OpenRecordWindow,
            &T::OpenRule, &T::Leave>();
}

}  // namespace Aprilfool2023
