// The result screen of 2023's April game, shown when the ghost ship has been sunk: the time, its grade, and a comment
// by the player's character.
#pragma once

#include "data/april/af2023_tables.h"
#include "engine/answer.h"
#include "engine/object.h"
#include "minigames/common/chara_picker.h"

class CanvasGroup;
class Text;

namespace Aprilfool2023 {

class Af2023ResultWindow : public Component {
 public:
  // Returns true if the player wants to play again.
  Task<bool> Show(Stage stage, Ref<CharaPicker> figures, int clearMilliseconds);

  void OnTitleButton() { choice.Give(false); }
  void OnNextButton() { choice.Give(true); }
  void Share();

  static void Describe(Description& d);

 private:
  Task<> Speak(std::string voice);
  Task<> Celebrate();

  Ref<CanvasGroup> screenShotCanvas;
  Ref<Object> characterParent, newRecordMark, decoObj;
  std::vector<Ref<Object>> deckDamage;  // one is shown for each grade below the best
  Ref<Text> stageText, clearTime, clearGrade, serifText;

  FigureRef figure;
  Stage stage{};
  int time = 0;
  Answer<bool> choice;
};

}  // namespace Aprilfool2023
