// The playing screen of 2022's April game. It draws a ShooterField and passes the player's input to it.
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
  // Returns whether the player has won, or none if they give up.
  Task<std::optional<bool>> Play(Stage stage, Ref<CharaPicker> figures);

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
  std::vector<Asset<Sprite>> bgSprites;     // by stage
  std::vector<Asset<Sprite>> enemySprites;  // for each stage: one per kind of enemy, and the wounded boss
  // bullets: the player's, the boosted ones, an ogre's and the boss's; items: flower and dumplings.
  std::vector<Asset<Sprite>> bulletSprites, itemSprites;
  Ref<Object> pictureTemplate;

  FigureRef figure;
  Manager::CharaId charaId{};
  Stage stage{};
  std::optional<ShooterField> field;
  FixedSteps clock;
  bool pauseFlag = true;
  FieldPictures enemies, bullets, items;
  Answer<bool> ended;  // false: the player has given up
};

}  // namespace Aprilfool2022
