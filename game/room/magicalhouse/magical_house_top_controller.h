// The hall of the magical house: the doors to its places, the glowing spots, and the guided tour.
#pragma once

#include "data/house/mahousha_info.h"

class CanvasGroup;
class GreetingCommentController;
class InputField;
class MagicalHouseGameScreen;

// One glowing spot.
class RandomDropItemController : public Component {
 public:
  void Init(const Manager::ItemMarkInfo& info, Callback<> onOutOfDate);
  static void Describe(Description& d);

 private:
  void TapIcon();
  Task<> Collect();

  Ref<Image> iconImg, glow;
  Ref<Text> getCountText;
  Asset<Sprite> comprehensionSprites;
  Manager::ItemMarkInfo saveInfo;
  Callback<> endCallback;
  bool isTapItem = false;
};

class MagicalHouseTopController : public Component {
 public:
  Task<> CommonInit();  // hides the views and loads the background
  void InitTop();       // or the sub-screen that another screen has asked for
  void InitGreetingComment();
  Tween HideView();
  void ResetTop();

  void OnUpdate() override;  // shows the marks of what has finished meanwhile
  static void Describe(Description& d);

 private:
  MagicalHouseGameScreen& GameScreen() const;
  bool OpenWantedScreen();
  Task<> Greet();

  void SetRandomItem();
  void ClearItems();
  Task<> RenewItems(bool isCheat);

  void OnIndoorTrainingButton();
  void OnWitchRoomButton();
  void OnBookOfSageButton();
  void OnCookingButton();
  void OnSpecialVoiceButton();
  void OnHelpButton();
  void OnBackButton();
  void ClickCheatItemMark();
  void ClickCheatUnderstanding();
  void ToggleDebugPanel() { debugPanel->SetActive(!debugPanel->IsActiveSelf()); }

  void OpenTutorial1();
  void OpenTutorial2();

  Ref<GreetingCommentController> greetingCommentController;
  Ref<Image> backgroundImg;
  Ref<CanvasGroup> topView;
  Ref<Object> indoorTrainingButtonRect, wizardRoomButtonRect, bookOfSageButtonRect, cookingButtonRect;
  Ref<Object> itemParent, bookNewMark, indoorTrainingBikkuriMark, cookingBikkuriMark, debugButton, debugPanel;
  Ref<InputField> charaIdField, understandingCountField;
  Work greeting;
  bool areItemsPlaced = false;  // collected ones aren't replaced while the tab stays open
};
