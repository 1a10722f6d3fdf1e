// The April game of 2023: the player chooses a character, who defends a ship's deck against a ghost ship. The player
// must sink it as fast as possible.
#pragma once

#include "data/april/af2023_tables.h"
#include "engine/asset.h"
#include "minigames/shell/af_mini_game_controller_base.h"

class CanvasGroup;
class CharaPicker;
class Image;
class Object;
class Sprite;
class Text;

namespace Aprilfool2023 {

class Af2023MainView;
class Af2023ResultWindow;

class Af2023MiniGameController : public AfMiniGameControllerBase {
 public:
  void Init() override;
  void InitController() override;

  void OpenStageSelectWindow();
  void OpenTopWindow();
  void OnSelectStage(int stage);
  void OnStartButton();
  void OpenRecordWindow();
  void OpenRule();
  void Leave() { Close(); }

  static void Describe(Description& d);

 private:
  Task<> Prepare();
  void ShowPages();
  void ShowStage();
  void WipeBackground(const Asset<Sprite>& next);
  Task<> Play();
  Task<> CloseToGame();
  Task<> Report(int clearMilliseconds);

  Ref<CanvasGroup> outGame;
  Ref<Object> topView, stageSelectView;
  Ref<CharaPicker> picker;
  std::vector<Ref<Object>> stageMarks;  // mark the selected stage
  Ref<Text> hintText;
  Ref<Image> bg, bgMask, shipImage, characterIcon;
  std::vector<Asset<Sprite>> bgSprites, shipSprites;  // by stage
  Ref<Af2023MainView> mainView;
  Ref<Af2023ResultWindow> resultWindow;

  Stage stage = Stage::Easy;
};

}  // namespace Aprilfool2023
