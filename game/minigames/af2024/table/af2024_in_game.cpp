/*
 * Runs the card table from its preparation through an endless loop of states. Routine creates the
 * rules object, lets Resume pick the first state, and opens the character selection for a new
 * game. In each round the UI elements react to the state, then the rules act on it and return the
 * next one. The elements and the rules are given the same data and info.
 */
#include "minigames/af2024/table/af2024_in_game.h"

#include "data/data_manager.h"
#include "engine/description.h"
#include "minigames/af2024/af2024_util.h"
#include "minigames/af2024/debug/in_game_debug.h"
#include "minigames/af2024/table/character.h"
#include "minigames/af2024/table/character_select.h"
#include "minigames/af2024/table/coin_count.h"
#include "minigames/af2024/table/controls.h"
#include "resources/audio_manager.h"
#include "util/storage/settings.h"

using namespace Manager;

namespace Af2024::InGame {

static const KnownComponent<Af2024InGame> knownAf2024InGame;

void InGameInfo::Describe(Description& d) {
  d.Members<&InGameInfo::character, &InGameInfo::coinCount, &InGameInfo::skipButton>();
}

void UIElement::Init(BlackJackData& tableData, InGameInfo& tableInfo) {
  data = &tableData;
  info = &tableInfo;
}

void Af2024InGame::StartPrefab(MiniGameScene::MiniGameSceneController& controller) {
  MiniGameManager::StartPrefab(controller);
  StartTask(Routine());
}

// Creates the game's data if a developer has opened the scene directly.
static Task<> MakeData() {
  std::shared_ptr<Data>& game = Store().Af2024Data;
  if (game) co_return;
  game = std::make_shared<Data>();
  co_await Store().LoadMasterDataAsync();
}

Task<> Af2024InGame::Routine() {
  co_await MakeData();
  co_await Af2024InGameSE::LoadResource();
  // Must come before Resume, which may call blackjack to take back a payout.
  blackjack.emplace(data, info);
  state = Resume();
  drawButton->OnDrawButtonClicked = [this](IsDrawEnum action) { blackjack->SetUserAction(action); };
  if (Af2024InGameDebugData().IsDebugMode) object.Add<Af2024InGameDebug>();

  sceneController->CurtainHide(true);
  if (state == InGameState::Init) {
    AudioManager::Instance()->PlayBgm("event_bgm_94");
    data.CharacterID = co_await characterSelect->Open(Af2024Util::TheData().Info.lastSelectCharaId);
  }
  AudioManager::Instance()->PlayBgm(TableBgm);
  inGamePlay->SetActive(true);
  for (const auto& element : uiElements) element->Init(data, info);
  const Work opening = StartTask(curtain->Show());
  if (Util::IsFirstTime(Util::PPKeys::AF2024_IS_GAME_FORCED_HELP))
    co_await Af2024Util::OpenForceHelp(HelpType::GamePlay);
  // A new game waits until the curtain's opening has ended; a resumed one goes on without waiting
  // for it.
  if (state == InGameState::Init) co_await opening.End();

  // NextFrame is awaited between rounds, so the loop gives way even when neither the UI nor the
  // rules wait for anything.
  for (;; co_await NextFrame()) {
    info.Log(fmt::format("State: {}", int(state)));
    co_await UIUpdate();
    state = co_await blackjack->Action(state);
  }
}

// Returns the state in which an unfinished game continues. Deletes the stored game if it can't.
InGameState Af2024InGame::Resume() {
  const GameStatus server = Af2024Util::TheData().Info.game_status;
  const SavedHand saved = BlackJackData::Saved();
  const Comeback comeback = ComebackOf(saved, server);
  if (comeback == Comeback::None || comeback == Comeback::Lost) {
    BlackJackData::Delete();
    return InGameState::Init;
  }
  data.DataCheckAndLoad();
  data.gameStatus = saved.status;
  if (comeback == Comeback::Start && server == GameStatus::SpecialStage)
    data.gameStatus = GameStatus::SpecialStageReady;
  // The stored hand is at its result but the server reports Ready, so the payout is taken back
  // before the game goes on.
  if (comeback == Comeback::Result && server == GameStatus::Ready) blackjack->TakeBackPayout();
  return InGameState::LoadInit;
}

Task<> Af2024InGame::UIUpdate() {
  // All elements hear of the state before the first one is updated. The updates run one after
  // another, so a long one holds up the elements behind it and then the rules.
  for (const auto& element : uiElements) element->OnState(state);
  for (const auto& element : uiElements) co_await element->UIUpdate(state);
}

void Af2024InGame::Describe(Description& d) {
  using T = Af2024InGame;
  d.Members<&T::uiElements, &T::inGamePlay, &T::characterSelect, &T::curtain, &T::drawButton, &T::info>();
}

}  // namespace Af2024::InGame
