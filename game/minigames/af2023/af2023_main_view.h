// The sea of 2023's game: shows a DefenceField, and takes drags and taps.
#pragma once

#include "engine/answer.h"
#include "engine/asset.h"
#include "engine/object.h"
#include "minigames/af2023/defence_field.h"
#include "minigames/common/chara_picker.h"
#include "minigames/common/field_pictures.h"
#include "minigames/common/fixed_steps.h"

class CanvasGroup;
class CountDown;
class DragPad;
class Image;
class Text;
class Z8Window;

namespace Aprilfool2023 {

class Af2023MainView : public Component {
 public:
  Task<std::optional<int>> Play(Stage stage, Ref<CharaPicker> figures);  // milliseconds; nothing: it was left
  Task<> ShowClear();
  void Close();

  void Pause();
  void Restart();
  void LeaveGame();
  void OnTap();

  void OnUpdate() override;
  static void Describe(Description& d);

 private:
  void Reset(Stage stage, const CharaPicker& figures);
  Task<> Start(bool isRestart);
  Task<> TimeUpWindow();
  void ShowField();
  void ShowPlayer();
  void ShowHint();
  void ShowBalls();
  void ShowShip();
  void ShowFire();
  void UIUpdate();
  void Tell(const DefenceField::Happening& one);

  Ref<CanvasGroup> canvasGroup, playerGroup, shipGroup;
  Ref<DragPad> pad;
  Ref<CountDown> countDown;
  Ref<Z8Window> pauseWindow;
  Ref<Object> objParent, player, seat, reload, strongGlow, tapHint, ship, fire, finish;
  Ref<Image> shipImage, hpBar, reloadBar;
  Ref<Text> timeText, gradeText;
  std::vector<Ref<Object>> deckDamage, clockDamage;     // one more with each grade that is lost
  std::vector<Asset<Sprite>> shipSprites, waveSprites;  // by stage
  std::vector<Asset<Sprite>> ballSprites;               // by kind
  std::vector<Asset<Sprite>> chestSprites;              // closed, open
  Ref<Object> pictureTemplate, strongBallTemplate;

  FigureRef figure;
  Manager::CharaId charaId{};
  Stage stage{};
  std::optional<DefenceField> field;
  FixedSteps clock{DefenceField::step};
  bool isPaused = true;
  FieldPictures drifters, balls, strongBalls;
  Answer<bool> ended;  // false: the player left, or the time was up
};

}  // namespace Aprilfool2023
