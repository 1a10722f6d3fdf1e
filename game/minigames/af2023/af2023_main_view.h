// The playing screen of 2023's April game. It draws a DefenceField and passes the player's drags and taps to it.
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
  // Returns the time in milliseconds, or none if the player leaves or the time runs out.
  Task<std::optional<int>> Play(Stage stage, Ref<CharaPicker> figures);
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
  std::vector<Ref<Object>> deckDamage, clockDamage;  // one more is shown for each grade that can't be reached any more
  std::vector<Asset<Sprite>> shipSprites, waveSprites;  // by stage
  std::vector<Asset<Sprite>> ballSprites;               // by kind
  std::vector<Asset<Sprite>> chestSprites;              // for a closed and an open chest
  Ref<Object> pictureTemplate, strongBallTemplate;

  FigureRef figure;
  Manager::CharaId charaId{};
  Stage stage{};
  std::optional<DefenceField> field;
  FixedSteps clock{DefenceField::step};
  bool isPaused = true;
  FieldPictures drifters, balls, strongBalls;
  Answer<bool> ended;  // false: the player has left, or the time has run out
};

}  // namespace Aprilfool2023
