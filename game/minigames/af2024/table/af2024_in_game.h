// Af2024InGame: the card table of 2024's April game, in the scene "MiniGame". The player chooses a dealer or resumes an
// unfinished game. Each game then runs through the states of InGameState.
#pragma once

#include "minigames/af2024/table/blackjack.h"
#include "minigames/shell/mini_game_scene_controller.h"

namespace Af2024::InGame {

class Af2024InGameCharacterSelect;
class Af2024InGameCurtain;
class Af2024InGameDrawButton;

class Af2024InGame : public MiniGameScene::MiniGameManager {
 public:
  void StartPrefab(MiniGameScene::MiniGameSceneController& controller) override;

  const BlackJackData& GetData() const { return data; }
  const InGameInfo& Info() const { return info; }
  InGameState State() const { return state; }

  static void Describe(Description& d);

 private:
  Task<> Routine();
  InGameState Resume();
  Task<> UIUpdate();

  std::vector<Ref<UIElement>> uiElements;  // in the order in which they react to a new state
  Ref<Object> inGamePlay;
  Ref<Af2024InGameCharacterSelect> characterSelect;
  Ref<Af2024InGameCurtain> curtain;
  Ref<Af2024InGameDrawButton> drawButton;

  BlackJackData data;
  InGameInfo info;
  std::optional<Af2024InGameBlackjack> blackjack;
  InGameState state = InGameState::Init;
};

}  // namespace Af2024::InGame
