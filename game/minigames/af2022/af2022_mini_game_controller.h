// The April game of 2022: the player chooses a character, who fights ogres in one of three stages.
#pragma once

#include "data/april/af2020_to_2022_tables.h"
#include "engine/asset.h"
#include "minigames/shell/af_mini_game_controller_base.h"

class CanvasGroup;
class CharaPicker;
class Image;
class Object;
class Sprite;
class Text;

namespace Aprilfool2022 {

class Af2022MiniGameMainGameView;
class Af2022MiniGameResultView;

class Af2022MiniGameController : public AfMiniGameControllerBase {
 public:
  void Init() override;
  void InitController() override;

  void OnSelectStage(int stage);
  void OpenCharaSelect();
  void OpenSetageSelect();
  void OnStartButton();
  void OpenRule();
  void Leave() { Close(); }

  static void Describe(Description& d);

 private:
  Task<> LoadSounds();
  void ShowPages();
  Task<> Play();
  Task<> PlayStegeBgAnim();

  Ref<CanvasGroup> titleView;
  Ref<Object> stageSelectView, characterSelectView;
  std::vector<Ref<Object>> stageMarks;  // mark the selected stage
  std::vector<Ref<Image>> stageImages;  // one shows the current stage, the other one slides in next
  std::vector<Asset<Sprite>> stageSprites;
  Ref<Text> stageText;
  Ref<CharaPicker> picker;
  Ref<Af2022MiniGameMainGameView> mainGameView;
  Ref<Af2022MiniGameResultView> resultView;

  Stage stage = Stage::Easy;
  bool isSliding = false;
};

}  // namespace Aprilfool2022
