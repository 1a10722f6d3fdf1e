// The result screen of 2021's April game.
#pragma once

#include "engine/answer.h"
#include "engine/asset.h"
#include "engine/object.h"
#include "minigames/common/chara_picker.h"

class CanvasGroup;
class Image;
class Sprite;
class Text;

namespace Aprilfool2021 {

int GetRankIndex(int score, const std::vector<int>& rankPoint);  // 0 is the best rank, SS

class AfMiniGameResultView : public Component {
 public:
  // Returns true if the player wants to play again.
  Task<bool> Show(Ref<CharaPicker> figures, int score, bool isNewRecord);

  void OnRetryButton();
  void OnLeaveButton() { choice.Give(false); }
  void OnShareButton();
  void OnTapFigure();

  static void Describe(Description& d);

 private:
  void PlayMosion();
  Task<> AskToRetry();
  Task<> Share();

  Ref<CanvasGroup> canvasGroup;
  Ref<Object> miniCharaParent, newRecordImage;
  Ref<Image> rankImage;
  std::vector<Asset<Sprite>> rankSprite;  // from SS to C
  Ref<Text> scoreText, charaMassegeText;

  FigureRef figure;
  int score = 0, rankIndex = 0;
  Answer<bool> choice;
};

}  // namespace Aprilfool2021
