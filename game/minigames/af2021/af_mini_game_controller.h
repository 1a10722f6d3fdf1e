// The April game of 2021: the player chooses a character, who flies on an air bike.
#pragma once

#include "minigames/shell/af_mini_game_controller_base.h"
#include "util/ids.h"

class CanvasGroup;
class CharaPicker;

namespace Aprilfool2021 {

class AfMiniGameMainGameView;
class AfMiniGameResultView;

class AfMiniGameController : public AfMiniGameControllerBase {
 public:
  void Init() override;
  void InitController() override;

  void OnStartButton();
  void OnRuleButton();
  void Leave() { Close(); }

  static void Describe(Description& d);

 private:
  Task<> AskForHighScore();
  void GoTitle();
  Task<> Play();
  Task<bool> Report(int score);  // returns whether it is a new record

  Ref<CanvasGroup> titleView;
  Ref<CharaPicker> picker;
  Ref<AfMiniGameMainGameView> mainGameView;
  Ref<AfMiniGameResultView> resultView;
  int highScore = 0;  // as the server last reported it
};

}  // namespace Aprilfool2021
