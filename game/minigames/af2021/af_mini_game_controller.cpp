/*
 * Registers the April game of 2021 and runs its rounds. Init asks the server for the high score
 * while the game is hidden, and InitController shows the title with a character already chosen.
 * Play then leads from the title through the ride, the report to the server and the result, and
 * back to the title or out of the game. The high score is shared by these steps: the ride displays
 * it, and a reported record replaces it.
 */
#include "minigames/af2021/af_mini_game_controller.h"

#include "engine/description.h"
#include "engine/motion/tween.h"
#include "engine/templates/templates.h"
#include "engine/widgets/canvas_group.h"
#include "minigames/af2021/af_mini_game_main_game_view.h"
#include "minigames/af2021/af_mini_game_result_view.h"
#include "minigames/common/chara_picker.h"
#include "minigames/shell/april_game.h"
#include "net/api_manager.h"
#include "net/april_fool_api.h"
#include "resources/audio_manager.h"
#include "resources/help.h"

using namespace Manager;

namespace Aprilfool2021 {

static AfMiniGameControllerBase& Create() { return Instantiate<AfMiniGameController>(); }
static const AprilGame game({.year = AfYear::Y21, .create = Create});

void AfMiniGameController::Init() {
  object.SetActive(false);
  StartTask(AskForHighScore());
}

Task<> AfMiniGameController::AskForHighScore() {
  const auto info = std::make_shared<AF2021InfoAPI>();
  if (co_await ApiManager::Instance()->PostAsync(info) != ApiManager::APIResult::Success) co_return;
  highScore = info->highScore;
  // Comes after the high score has been stored. If the request fails, the task ends before this
  // call.
  LoadMstData();
}

void AfMiniGameController::InitController() {
  AfUtil::SetPlayed();
  ChangeTapEffectEnabled(false);
  ShowGame();
  picker->ChooseAnyone();
  GoTitle();
}

void AfMiniGameController::GoTitle() {
  AudioManager::Instance()->PlayBgm("event_bgm_33", {}, 0.7f);
  titleView->object.SetActive(true);
  titleView->SetInteractable(true);
  titleView->SetAlpha(1);
}

void AfMiniGameController::OnStartButton() { StartTask(Play()); }

Task<> AfMiniGameController::Play() {
  titleView->SetInteractable(false);
  // The ride puts the picker's figure on the bike at once, so the figure must exist first.
  co_await Until([this] { return picker->HasFigure(); });
  co_await FadeTo(*titleView, 0, 0.3);
  titleView->object.SetActive(false);

  const std::optional<int> score = co_await mainGameView->Play(*picker, highScore);
  // Awaited before the ride closes, because the result screen needs to know whether this is a
  // record. A player who gave up has no score: nothing is reported and no result is shown.
  const bool isRecord = score && co_await Report(*score);
  co_await mainGameView->Close();
  if (score && !co_await resultView->Show(*picker, *score, isRecord)) co_return Leave();
  picker->TakeBack();
  resultView->object.SetActive(false);
  GoTitle();
}

Task<bool> AfMiniGameController::Report(int score) {
  const auto report = std::make_shared<AF2021ResultAPI>(picker->Chosen(), score);
  if (co_await ApiManager::Instance()->PostAsync(report) != ApiManager::APIResult::Success) co_return false;
  // Makes the next round show the new record without asking the server again. After a failed
  // report the old value stays, and the score doesn't count as a record.
  if (report->is_high_score) highScore = score;
  co_return report->is_high_score;
}

void AfMiniGameController::OnRuleButton() { Util::OpenHelpWindow(Util::HelpType::Aprilfool2021); }

void AfMiniGameController::Describe(Description& d) {
  using T = AfMiniGameController;
  d.Members<&T::titleView, &T::picker, &T::mainGameView, &T::resultView>();
  d.Members<&T::OnStartButton, &T::OnRuleButton, &T::Leave>();
}

}  // namespace Aprilfool2021
