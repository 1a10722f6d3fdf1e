// The hall of the magical house: the doors to its places, glowing spots that give the player items, and the tutorial.
#pragma once

#include "data/house/mahousha_info.h"

class CanvasGroup;
class GreetingCommentController;
class InputField;
class MagicalHouseGameScreen;

// A glowing spot, which the player taps to collect its item.
class RandomDropItemController : public Component {
 public:
  // onOutOfDate: the player has tapped the spot, but it is no longer valid, so nothing was collected.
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
  Task<> CommonInit();  // hides everything and loads the background
  void InitTop();       // shows the hall, or the sub-screen that another screen has asked for
  void InitGreetingComment();
  Tween HideView();
  void ResetTop();

  void OnUpdate() override;  // shows marks when a synthesis or a dish has finished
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
  bool areItemsPlaced = false;  // the spots are placed only once while the tab is open; collected ones aren't replaced
};
