/*
 * Prepares the top screen and handles its buttons. Init fetches the player's record, loads the
 * tables and resources, and passes the record to the rank and number displays, the character
 * choice and the reward window; only then does it open the curtain. The handlers rely on the
 * sceneManager that Init stores, so Init must come first.
 */
#include "minigames/af2026/top/top_manager.h"

#include "data/april/af_util.h"
#include "data/data_manager.h"
#include "data/home/home_screen_display_info.h"
#include "engine/draw/image.h"
#include "engine/text/text.h"
#include "minigames/af2026/debug/debug_manager.h"
#include "minigames/af2026/top/character_select.h"
#include "minigames/af2026/top/top_reward_window.h"
#include "net/api_manager.h"
#include "net/april_fool_api.h"
#include "resources/audio_manager.h"
#include "resources/resource_manager.h"
#include "resources/scene_manager.h"
#include "util/servers/environment.h"

using namespace Manager;

namespace AF2026 {

using namespace AF2026Util;

static const KnownComponent<TopManager> knownTopManager;

Task<> TopManager::Init(Ref<AF2026SceneManager> scene) {
  sceneManager = scene;
  scene->State = AF2026SceneManager::GameDisplayState::Top;
  // From here to the loading of the tables, a failed check ends Init before FadeCurtainOut, so
  // nothing below is set up.
  if (AfUtil::EventEndTimeCheck()) co_return;
  Season().Info.IsOpenTop = true;
  const auto info = std::make_shared<AF2026InfoAPI>();
  if (co_await ApiManager::Instance()->PostAsync(info) != ApiManager::APIResult::Success) co_return;
  if (!co_await LoadClientTables()) co_return;
  co_await ResourceManager::Instance()->LoadObjectbyListAsync(GetTopLoadResourceFiles());
  AfUtil::SetPlayed();
  SetUI(*info);
  characterSelect->Init(*sceneManager, info->PreviousCharaId);
  topRewardWindow->Init(info->HighScore, !info->IsFirstPlay);
  // The check for an existing component keeps a second Init from adding another one.
  if (Util::IsDebug() && !object.Get<TopDebugManager>()) object.Add<TopDebugManager>();
  SceneManager::Instance()->FadeCurtainOut();
  // Help opens by itself only until it is recorded as shown. The OnRuleButton handler opens it at
  // any time.
  if (!IsForceHelpShowed(HelpType::Top)) {
    sceneManager->OpenHelp(HelpType::Top, true);
    SaveForceHelpShowed(HelpType::Top);
  }
  AudioManager::Instance()->PlayBgm(BGM_TOP, {}, 0.7f);
}

void TopManager::SetUI(const AF2026InfoAPI& info) {
  const Asset<Sprite> rank = GetRankSprite(CalcRank(*Season().GlobalTable, info.HighScore, !info.IsFirstPlay));
  // Without a sprite for the rank, the whole image object is hidden instead of showing an empty
  // picture.
  rankImage->object.SetActive(rank != nullptr);
  rankImage->SetSprite(rank);
  highScoreText->SetText(GetNumSpriteString(info.HighScore));
  stickCountText->SetText(GetNumSpriteString(info.TotalStickCount));
}

void TopManager::StartGame() {
  PlaySe(SE_START);
  if (AfUtil::DateChangeCheck()) return;
  // A character forced in the debug component replaces the player's choice. This must happen
  // before OpenMainGame, while the top screen still decides who plays.
  if (const auto* debug = object.Get<TopDebugManager>(); debug && debug->IsCharacterForceSet())
    sceneManager->charaId = debug->charaId();
  sceneManager->OpenMainGame();
}

void TopManager::OnRewardButton() {
  PlaySe(SE_WINDOW_OPEN);
  topRewardWindow->OpenWindow();
}

void TopManager::ToPreviousScene() {
  if (AfUtil::EventEndTimeCheck()) return;
  Season().Info.IsOpenTop = false;
  // Any origin other than Home leads to the title. The stored screen name is reset only on the way
  // to Home.
  const bool isFromHome = Season().Info.TopType == TopType::Home;
  if (isFromHome) Store().homeScreenDisplayInfo->ResetScreenName();
  SceneManager::Instance()->LoadScene(isFromHome ? "Home" : "Title");
}

void TopManager::Describe(Description& d) {
  using T = TopManager;
  d.Members<&T::characterSelect, &T::topRewardWindow, &T::rankImage, &T::highScoreText, &T::stickCountText,
            &T::StartGame, &T::OnRuleButton, &T::OnSkillButton, &T::OnRewardButton, &T::ToPreviousScene>();
}

}  // namespace AF2026
