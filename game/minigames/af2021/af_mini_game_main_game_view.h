// The playing screen of 2021's April game. It draws a RunnerField and passes the player's input to it.
#pragma once

#include "engine/answer.h"
#include "engine/asset.h"
#include "engine/object.h"
#include "minigames/af2021/runner_field.h"
#include "minigames/common/chara_picker.h"
#include "minigames/common/field_pictures.h"
#include "minigames/common/fixed_steps.h"

class CanvasGroup;
class CountDown;
class DragPad;
class Image;
class Text;

namespace Aprilfool2021 {

class AfMiniGameMainGameView : public Component {
 public:
  // Returns the score, or none if the player gives up.
  Task<std::optional<int>> Play(Ref<CharaPicker> figures, int highScore);
  Task<> Close();  // hides the screen, which stays visible after Play until the score has been reported

  void ShowPauseWindow();

  void OnUpdate() override;
  static void Describe(Description& d);

 private:
  void Reset(int highScore);
  Task<> Start();
  Task<> GameOverAnim();
  void SetRiding(bool isRiding);
  void ShowObstacles();
  void ShowHit(const RunnerField::Hit& hit);
  void UpdateHpUi();
  void UpdateBgPos(int steps);

  Ref<CanvasGroup> canvasGroup;
  Ref<DragPad> pad;
  Ref<CountDown> countDown;
  Ref<Object> player, seat, obstacleParent, endEffect;
  std::vector<Ref<Object>> bgImage;
  Ref<Image> hpImage;
  Ref<Text> scoreText, highScoreText;
  Ref<Object> obstacleTemplate;
  std::vector<Asset<Sprite>> obstaclePictures;  // by shape

  FigureRef figure;
  std::optional<RunnerField> field;
  FixedSteps clock;
  bool stopFlag = true;
  FieldPictures pictures;  // of the obstacles
  Answer<bool> ended;      // false: the player has given up
};

}  // namespace Aprilfool2021
