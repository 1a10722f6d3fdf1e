// A ghost ship was sunk: the time, its grade, and what the player's character says.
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
  Task<bool> Show(Stage stage, Ref<CharaPicker> figures, int clearMilliseconds);  // true: once more

  void OnTitleButton() { choice.Give(false); }
  void OnNextButton() { choice.Give(true); }
  void Share();

  static void Describe(Description& d);

 private:
  Task<> Speak(std::string voice);
  Task<> Celebrate();

  Ref<CanvasGroup> screenShotCanvas;
  Ref<Object> characterParent, newRecordMark, decoObj;
  std::vector<Ref<Object>> deckDamage;  // one more with each grade that was lost
  Ref<Text> stageText, clearTime, clearGrade, serifText;

  FigureRef figure;
  Stage stage{};
  int time = 0;
  Answer<bool> choice;
};

}  // namespace Aprilfool2023
