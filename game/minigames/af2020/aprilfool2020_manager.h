// The April game of 2020: the player chooses a character, who catches falling school items in a bag.
#pragma once

#include "minigames/shell/af_mini_game_controller_base.h"
#include "util/ids.h"

class CanvasGroup;
class CharaPicker;

namespace Aprilfool2020 {

class Aprilfool2020Main;
class Aprilfool2020Result;

class Aprilfool2020Manager : public AfMiniGameControllerBase {
 public:
  void Init() override;
  void InitController() override;

  void OnClickStartButton();
  void OnClickRuleButton();
  void GoTitle();

  static void Describe(Description& d);

 private:
  void ShowTop();
  Task<> Play();

  Ref<CanvasGroup> canvasGroup, top;
  Ref<CharaPicker> picker;
  Ref<Aprilfool2020Main> main;
  Ref<Aprilfool2020Result> result;
};

}  // namespace Aprilfool2020
