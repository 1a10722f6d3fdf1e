// CookingSelectController: the kitchen's entrance in the magical house, where the player chooses between cooking a
// single dish and party cooking.
#pragma once

#include "room/magicalhouse/magical_house_game_screen.h"

class CanvasGroup;
class Image;
class InputField;
class Text;

namespace Cooking {

class CookingSelectController : public HouseSubScreen {
 public:
  Task<> Prepare() override;
  Task<> Open() override;
  static void Describe(Description& d);

 private:
  void UpdatePartyCookingButton();
  Task<> CalcRemainingTime();
  void OnCookingMiniGameButton();
  void OnPartyCookingButton();
  void OnBackButton();
  void OnHomeButton();
  void OnDebugButton();
  void OpenTutorial();

  Ref<CanvasGroup> canvasGroup;
  Ref<Image> backgroundImage, partyCookingButtonImage;
  Ref<Object> miniGameButton, endStampObj, cookingObj, winParent, debugObj;
  Ref<Text> timeText;
  Ref<InputField> cookwareIdInputField, expInputField;
};

// Tells the player what unlocks party cooking.
class ReleaseConditionWindow : public Component {
 public:
  void Init();
  void Close();
  static void Describe(Description& d);

 private:
  Ref<Text> text;
};

}  // namespace Cooking
