// The field of 2022's game: shows a ShooterField and steers it.
#pragma once

#include "engine/answer.h"
#include "engine/asset.h"
#include "engine/object.h"
#include "minigames/af2022/shooter_field.h"
#include "minigames/common/chara_picker.h"
#include "minigames/common/field_pictures.h"
#include "minigames/common/fixed_steps.h"

class CanvasGroup;
class CountDown;
class DragPad;
class Image;
class Text;

namespace Aprilfool2022 {

class Af2022MiniGameMainGameView : public Component {
 public:
  Task<std::optional<bool>> Play(Stage stage, Ref<CharaPicker> figures);  // won or lost; nothing: given up

  void OpenPauseWindow();

  void OnUpdate() override;
  static void Describe(Description& d);

 private:
  void Reset(Stage chosen, const CharaPicker& figures);
  Task<> Start();
  Task<> AskToGoOn();
  Task<> BoostCutIn();
  Task<> ShowResult();
  void ShowField();
  void ShowEnemies();
  void ShowEnemy(const ShooterField::Enemy& one);
  const Asset<Sprite>& PictureOf(const ShooterField::Enemy& one) const;
  Task<> ShowBossDeath();
  void Tell(const ShooterField::Happening& one);
  void UpdateUi();

  Ref<CanvasGroup> canvasGroup, playerCanvas;
  Ref<DragPad> pad;
  Ref<CountDown> countDown;
  Ref<Object> player, seat, objParent, cutIn, cutInSeat, boostGlow, resultBanner, confetti;
  Ref<Image> bg, bossHp;
  Ref<Text> stageText, enemyCount, resultText;
  std::vector<Ref<Object>> hpImage, boostGaugeImage;
  std::vector<Asset<Sprite>> bgSprites;                   // by stage
  std::vector<Asset<Sprite>> enemySprites;                // of each stage: by kind, and the hurt boss
  std::vector<Asset<Sprite>> bulletSprites, itemSprites;  // mine, boosted, an ogre's, the boss's; flower, dumplings
  Ref<Object> pictureTemplate;

  FigureRef figure;
  Manager::CharaId charaId{};
  Stage stage{};
  std::optional<ShooterField> field;
  FixedSteps clock;
  bool pauseFlag = true;
  FieldPictures enemies, bullets, items;
  Answer<bool> ended;  // false: given up
};

}  // namespace Aprilfool2022
