/*
 * Carries an April game from its creation to its return to the title or Home. OnCreate starts the
 * path that loads the season's tables and then calls InitializeAsync; LoadMstData starts the other
 * one, which reloads the master data behind the curtain and ends in InitController. Close undoes
 * the game's changes to its surroundings and destroys the object.
 */
#include "minigames/shell/af_mini_game_controller_base.h"

#include "data/april/af_util.h"
#include "data/data_manager.h"
#include "data/game_data.h"
#include "data/home/home_screen_display_info.h"
#include "data/master/master_data_file.h"
#include "engine/answer.h"
#include "engine/object.h"
#include "engine/world.h"
#include "framework/effects/z8_tap_effect_controller.h"
#include "framework/windows/loading_curtain.h"
#include "minigames/shell/af_takeovers.h"
#include "resources/audio_manager.h"
#include "resources/scene_manager.h"
#include "util/features.h"

using namespace Manager;

void AfMiniGameControllerBase::OnCreate() { StartTask(OnAwakeAsync()); }

Task<> AfMiniGameControllerBase::OnAwakeAsync() {
  // The frame's delay lets the creator call Init before InitializeAsync runs.
  co_await NextFrame();
  if (co_await AfUtil::LoadSeasonTables()) co_await InitializeAsync();
}

void AfMiniGameControllerBase::LoadMstData() { StartTask(Reload()); }

Task<> AfMiniGameControllerBase::Reload() {
  const Signal isCovered, isLoaded;
  const auto& curtain = SceneManager::Instance()->GetCurtain();
  curtain->object.SetActive(true);
  curtain->Show([isCovered] { isCovered.Give(); });
  // The old data is deleted only once the curtain covers the screen, and InitController waits
  // until the new data is there.
  co_await isCovered;
  DeleteMasterDataFile();
  Store().LoadMasterData(Unowned{[isLoaded] { isLoaded.Give(); }});
  co_await isLoaded;
  InitController();
}

void AfMiniGameControllerBase::ShowGame() {
  object.SetActive(true);
  SceneManager::Instance()->FadeCurtainOut();
}

void AfMiniGameControllerBase::ChangeTapEffectEnabled(bool isEnabled) {
  // Searches the whole scene, not just the objects below this one.
  for (auto* effect : World::Current().Scene().GetAllInChildren<Z8TapEffectController>()) effect->SetOn(isEnabled);
}

void AfMiniGameControllerBase::Close() {
  // The game may have switched the effect off, so it is restored for the screen below.
  ChangeTapEffectEnabled(true);
  // The game lies over a scene that is still loaded, so that scene is put back in order instead of
  // being loaded again.
  if (SceneManager::Instance()->actualScene == "Home") {
    Features::ChangeHomeScreen("Home");
    Store().homeScreenDisplayInfo->ResetScreenName();
  } else {
    AudioManager::Instance()->PlayBgm(CommonBGM::title, {}, 0.7f);
    Features::PlayTitleVoice();
    GameData::ResetLastCheckTime();
    // The first visit may have unlocked the button.
    if (const auto& title = AfTitleSceneController::Instance()) title->CheckShowAf();
  }
  AfUtil::ResetTopOpenFlag();
  Destroy(object);
}
