// HintWindow: reminds the player, while they form a party, of what the stage of the coming battle rewards.
#pragma once

#include "engine/callback.h"
#include "engine/component.h"

class StageHints;
class Text;
class Z8Window;

class HintWindow : public Component {
 public:
  void Init(Callback<> tutorialAction = {});  // tutorialAction runs when the player closes the window with its button
  static void Describe(Description& d);

 private:
  void Close();
  void CloseWithButton();
  void CheckTutorial();

  Callback<> tutorialAction;
  Ref<Z8Window> z8Window;
  Ref<StageHints> hints;
  Ref<Text> stageNameText;
  std::vector<Ref<Object>> TutorialPass1, closeButtonTransform;
};
