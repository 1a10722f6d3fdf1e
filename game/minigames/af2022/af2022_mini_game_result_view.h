// The result screen of 2022's April game.
#pragma once

#include "data/april/af2020_to_2022_tables.h"
#include "engine/answer.h"
#include "engine/asset.h"
#include "engine/object.h"
#include "minigames/common/chara_picker.h"

class CanvasGroup;
class Image;
class Sprite;
class Text;

namespace Aprilfool2022 {

class Af2022MiniGameResultView : public Component {
 public:
  // Returns true if the player wants to play again.
  Task<bool> Show(Stage stage, Ref<CharaPicker> figures, bool isGameClear);

  void OnToTitleButton() { StartTask(Leave(false)); }
  void OnRetryButton() { StartTask(Leave(true)); }
  void OnShareButton();
  void OnTapFigure();

  static void Describe(Description& d);

 private:
  Task<> Leave(bool playsAgain);  // reports the result to the server first

  Ref<CanvasGroup> screenShotCanvas;
  Ref<Image> back;
  std::vector<Asset<Sprite>> backSprites;  // by stage
  Ref<Object> playerParent, wonBanner, lostBanner;
  Ref<Text> stageName, resultMessage;

  FigureRef miniKyara;
  Manager::CharaId charaId{};
  Stage selectStage{};
  bool isGameClear = false;
  Answer<bool> choice;
};

}  // namespace Aprilfool2022
