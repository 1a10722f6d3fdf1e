// The playing screen of 2020's April game. It draws a CatchField and passes the player's input to it.
#pragma once

#include "engine/answer.h"
#include "engine/asset.h"
#include "engine/object.h"
#include "minigames/af2020/catch_field.h"
#include "minigames/common/chara_picker.h"
#include "minigames/common/field_pictures.h"
#include "minigames/common/fixed_steps.h"
#include "util/ids.h"

class CanvasGroup;
class Particles;
class Text;

namespace Aprilfool2020 {

class Aprilfool2020Main : public Component {
 public:
  // Returns none if the player gives up.
  Task<std::optional<Score>> Play(Manager::CharaId id, Ref<CharaPicker> figures);

  void OnLeft() { Press(Direction::left); }
  void OnRight() { Press(Direction::right); }
  void UpButton();  // called when the player releases an arrow
  void ShowPauseWindow();

  void OnUpdate() override;
  static void Describe(Description& d);

 private:
  enum class State { Still, Running };

  void Press(Direction direction);
  void Step();
  void ShowPlayer();
  void ShowItems();
  void Catch(ItemKind kind);
  void ShowNumbers();
  Task<> AskToGoOn();

  int limitTime = 60;  // seconds
  Ref<CanvasGroup> canvasGroup;
  Ref<Object> player, side, seat, bag, items, startSign, endSign, dizzy;
  Ref<Text> timeText, scoreText;
  std::vector<Ref<Object>> arrows;  // the pressed look of the left and the right arrow
  Ref<Object> itemTemplate;
  std::vector<Asset<Sprite>> itemPictures;  // by kind

  FigureRef figure;
  State state{};
  FixedSteps clock;
  std::optional<CatchField> field;
  std::optional<Direction> held;
  FieldPictures pictures;  // the pictures of the falling items
  Answer<bool> ended;      // false: the player has given up
};

}  // namespace Aprilfool2020
