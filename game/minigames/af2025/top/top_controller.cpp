/*
 * Describes the 2025 game to the shared April game shell and brings up its first screen.
 * InitializeAsync asks the server for the player's data, then takes one of two paths: a first-play
 * window that leads to the first live, or the normal top screen with its sounds, pictures, view
 * and music. Both paths end up calling ShowGame.
 */
#include "minigames/af2025/top/top_controller.h"

#include "data/april/af2025_tables.h"
#include "data/data_manager.h"
#include "data/home/home_screen_display_info.h"
#include "engine/templates/templates.h"
#include "minigames/af2025/af2025_util.h"
#include "minigames/af2025/loading_animation.h"
#include "minigames/af2025/top/first_play_window.h"
#include "minigames/af2025/top/top_view.h"
#include "minigames/shell/april_game.h"
#include "net/api_manager.h"
#include "net/april_fool_api.h"
#include "resources/audio_manager.h"
#include "resources/resource_manager.h"

using namespace Manager;

namespace AF2025 {

using namespace AF2025Util;

static AfMiniGameControllerBase& Create() { return Instantiate<TopController>(); }
static ILoadingAnimation* Cover() { return SceneManager::Instance()->GetLoadingEffect<LoadingAnimation>(); }
static const AprilGame game({.year = AfYear::Y25,
                             .create = Create,
                             .doorSound = SE_DOOR_TAP,
                             .titleVoice = TITLE_CALL,
                             .titleFiles = GetTitleLoadResourceFiles,
                             .cover = Cover});

static void GoToFirstLive() {
  AudioManager::Instance()->PlaySe(CommonSE::enter);
  AfUtil::SetPlayed();
  GoLiveScene(FanClub().LiveDataInfoTable->GetFirstLiveId());
}

Task<> TopController::InitializeAsync() {
  FanClub().CharacterTable.InitCharacterDisplayNameTable();
  // The rest needs the server's answer, so a failed request ends here, without a call to ShowGame.
  if (co_await ApiManager::Instance()->PostAsync(Af2025InfoAPI()) != ApiManager::APIResult::Success) co_return;
  FanClub().Info.IsOpenTop = true;
  if (SceneManager::Instance()->actualScene == "Home") Store().homeScreenDisplayInfo->SetAfMiniGameScreen();
  // This path skips the top screen's files, view and music, since the window's callback goes
  // straight to a live scene. That callback also does the SetPlayed that the normal path does
  // below.
  if (AfUtil::ForceAfMiniGame()) {
    Instantiate<FirstPlayWindow>(SceneManager::Instance()->OverSceneCanvas_rect.Get()).Init(GoToFirstLive);
    co_return ShowGame();
  }
  AfUtil::SetPlayed();
  co_await ResourceManager::Instance()->LoadObjectbyListAsync(GetGameLoadSoundResourceFiles());
  co_await ResourceManager::Instance()->LoadSpritesFromSpriteAtlasAsync(std::string(AF2025_TEXTURES));
  // The view's buttons take their pictures with GetSpriteDirect, which isn't awaited, so the
  // loading above has to come first.
  view->Init([this] { Close(); });
  ShowGame();
  // The help is marked as shown as soon as it opens, not when the player closes it.
  if (!IsForceHelpShowed()) {
    OpenHelp(true);
    SaveForceHelpShowed();
  }
  AudioManager::Instance()->PlayBgm(BGM_TOP, {}, 0.7f);
}

void TopController::Describe(Description& d) { d.Members<&TopController::view>(); }

}  // namespace AF2025
