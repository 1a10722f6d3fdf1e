// The sky of 2021's game: shows a RunnerField and steers it.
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
  Task<std::optional<int>> Play(Ref<CharaPicker> figures, int highScore);  // the score; nothing: given up
  Task<> Close();  // it stays seen until then, while the score is reported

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
  Answer<bool> ended;      // false: given up
};

}  // namespace Aprilfool2021
