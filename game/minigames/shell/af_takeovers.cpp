/*
 * Leads the player from the title or Home into this year's April game. Both controllers go through
 * OpenGame, which either loads the game's own scene or closes a curtain and creates the game over
 * the current scene. The title's controller also loads the title files, offers the button and
 * remembers whether the player is coming back to the game.
 */
#include "minigames/shell/af_takeovers.h"

#include "core/random.h"
#include "data/characters/character_info_table.h"
#include "data/game_data.h"
#include "data/player/tutorial_util.h"
#include "engine/answer.h"
#include "engine/draw/image.h"
#include "engine/sound/audio_clip.h"
#include "engine/templates/templates.h"
#include "framework/controls/z8_button.h"
#include "framework/windows/dialog.h"
#include "framework/windows/loading_curtain.h"
#include "minigames/shell/af_mini_game_controller_base.h"
#include "minigames/shell/af_title_button.h"
#include "minigames/shell/april_game.h"
#include "resources/audio_manager.h"
#include "resources/resource_manager.h"
#include "resources/scene_manager.h"
#include "util/storage/of_account.h"

using namespace Manager;

// ---- what the title and Home share

// Closes the game's own curtain, or else the usual one. Ends when it covers the screen; the game opens it.
static Task<> CoverFor(AprilGameInfo game) {
  const auto& scenes = SceneManager::Instance();
  if (ILoadingAnimation* own = game.cover ? game.cover() : nullptr) {
    // A curtain that already shows needs no second animation. Otherwise the title uses
    // StartAnimation and other scenes use FadeIn.
    if (own->IsShowing()) co_return;
    if (scenes->actualScene == "Title") co_return co_await own->StartAnimation();
    co_return co_await own->FadeIn();
  }
  const Signal isCovered;
  scenes->GetCurtain()->object.SetActive(true);
  scenes->GetCurtain()->Show([isCovered] { isCovered.Give(); });
  co_await isCovered;
}

static Task<> OpenGame(AprilGameInfo game, bool isFromTitle) {
  // A game without `create` has a scene of its own. Its beforeScene hook must run before the
  // current scene is left.
  if (!game.create) {
    if (game.beforeScene) game.beforeScene(isFromTitle);
    SceneManager::Instance()->LoadScene(game.scene);
    co_return;
  }
  co_await CoverFor(game);
  // The game is created only when the screen is covered, so the player doesn't see it being set
  // up.
  game.create().Init();
}

// ---- the title

void AfTitleSceneController::Init(Object& uiCanvas, Callback<> loadCompleteCallback) {
  canvas = &uiCanvas;
  const AprilGameInfo* game = AprilGame::OfThisYear();
  // Without a game, title files or a finished tutorial, the list is empty, but the callback is
  // still passed on.
  const bool hasFiles = game && game->titleFiles && TutorialUtil::TutorialEnd();
  ResourceManager::Instance()->LoadObjectbyList(hasFiles ? game->titleFiles() : std::vector<std::string>{},
                                                std::move(loadCompleteCallback));
}

void AfTitleSceneController::CheckShowAf() {
  // On the day itself the game must have been played once; during the event or its replay, this
  // isn't required.
  const bool isOffered = (AfUtil::AprilFoolDay() && AfUtil::OncePlayedMiniGame()) || AfUtil::DuringAprilFoolEvent() ||
                         AfUtil::DuringReplayAprilFoolEvent();
  if (!isOffered || !AprilGame::OfThisYear() || !TutorialUtil::TutorialEnd() || AfUtil::IsServiceTermUpdate()) return;
  // This method runs again when a game closes over the title, so the former button is replaced
  // rather than doubled.
  if (_afButton) Destroy(_afButton->object);
  _afButton = Instantiate<AfTitleButton>(canvas.Get()).button;
  _afButton->OnClick.Add(*this, [this] { ShowMiniGame(); });
}

void AfTitleSceneController::ShowMiniGame(bool isPlaySE) {
  const AprilGameInfo* game = AprilGame::OfThisYear();
  if (!game) return;
  // The sound comes before the check of the event's end, so the tap is heard even if the game no
  // longer opens.
  if (isPlaySE && !game->doorSound.empty()) AudioManager::Instance()->PlaySe(game->doorSound);
  if (AfUtil::EventEndTimeCheck()) return;
  GameData::BeginDay();
  StartTask(Open());
}

Task<> AfTitleSceneController::Open() {
  // Hiding the button prevents a second start while the game is opening.
  if (_afButton) _afButton->object.SetActive(false);
  co_await OpenGame(*AprilGame::OfThisYear(), true);
  co_await Seconds(WAIT_SHOW_BUTTON_TIME);
  // The button is checked again because CheckShowAf may have replaced it during the waits.
  if (_afButton) _afButton->object.SetActive(true);
}

static Util::OfAccount<bool> isReturning;

void AfTitleSceneController::ReturnToMiniGame() {
  // Set before the title loads, so that the title can ask for it there.
  isReturning = true;
  SceneManager::Instance()->LoadScene("Title");
}

// Reading clears the mark: the first call after ReturnToMiniGame gives true, the next one false.
bool AfTitleSceneController::IsReturning() { return std::exchange(*isReturning, false); }

Asset<AudioClip> AfTitleSceneController::PlayRandomAfVoice() {
  const AprilGameInfo* game = AprilGame::OfThisYear();
  if (!game || game->titleVoice.empty()) return {};
  // Picks a number from 1 to mainCharaCount, which is appended to the voice's name. With 3, the
  // file is titleVoice followed by "3".
  const int chara = Random::Shared().Int(1, mainCharaCount + 1);
  return ResourceManager::Instance()->GetObjectDirect(fmt::format("{}{}", game->titleVoice, chara));
}

// ---- Home

bool AfHomeSceneController::CheckIsPlayedMiniGame() {
  // If this fails, the dialog sends the player to the title, and the caller must not open the
  // game.
  if (AfUtil::HasAFDataForHome() && !AfUtil::ForceAfMiniGame()) return true;
  Dialog::Alert("確認", "データが更新されました\nタイトルへ戻ります", ToScene("Title")).Show();
  return false;
}

void AfHomeSceneController::ShowMiniGame() {
  const AprilGameInfo* game = AprilGame::OfThisYear();
  // The event's end is checked only if there is a game, and the game opens only if both conditions
  // hold.
  if (game && !AfUtil::EventEndTimeCheck()) StartGlobalTask(OpenGame(*game, false));
}
