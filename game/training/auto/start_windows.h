// The windows on the partner screen that order automatic training, and the button that opens them.
#pragma once

#include "data/training/training_auto_info.h"
#include "framework/windows/passing_window.h"
#include "training/views/windows/instant_window.h"

class Image;
class Text;
class Toggle;
class Z8Button;

// Warns that items can't be taken along.
class PartnerCardNoItemCarryPopUp : public Ikusei::InstantWindow {
 public:
  Task<> Show();
  static void Describe(Description& d);

 private:
  Ref<Toggle> dontShowToggle;
};

// Warns that the spot's event will end before the runs do.
class PartnerCardEventEndAlertPopUp : public Ikusei::InstantWindow {
 public:
  Task<bool> Ask(DateTime endTime);  // true: the player wants to start all the same
  static void Describe(Description& d);

 private:
  Ref<Text> timeText;
};

class TrainingAutoUnlockConditionWindow : public Ikusei::InstantWindow {
 public:
  Task<> Open();
  static void Describe(Description& d);

 private:
  Ref<Text> scoreText;
  Ref<Image> bannerImage;
};

// Lets the player choose the number of runs, and the disasters to skip. The window destroys itself when it has closed.
class PartnerCardAutoStartPopUp : public PassingWindow {
 public:
  static constexpr int MinAutoCount = 1, MaxAutoCount = Manager::mostAutoRuns;
  void Init(int tpOfARun);
  static void Describe(Description& d);

 private:
  void ChangeCount(int by);
  void TouchIntermediate();
  void TouchAdvanced();
  void Refresh();
  void TouchStart();
  void TouchCancel();

  Manager::TrainingAutoStartInfo StartInfo() const;
  Task<> AutoStart(Manager::TrainingAutoStartInfo info);
  Task<bool> IsPartyAccepted(int totalCostTp);
  Task<bool> IsPeriodAccepted(Manager::ResinId spot, int seconds);
  Task<> Post(Manager::TrainingAutoStartInfo info);
  void SaveRejectionMemo() const;  // stores which disasters are skipped, for the next time

  Ref<Text> autoNumText, autoTimeText, costTpText;
  Ref<Image> plusButton, minusButton, maxButton, IntermediateButtonImage, AdvancedButtonImage;
  Ref<Text> IntermediateButtonText, AdvancedButtonText;
  Asset<Sprite> buttonSpriteOn, buttonSpriteOff;

  int count = MinAutoCount, costPerTp = 0;  // the number of runs, and the TP that each costs
  bool isRejectionIntermediate = false, isRejectionAdvanced = false;
  Work starting;  // while it runs, the buttons are ignored
};

class PartnerCardTrainingAutoButton : public Component {
 public:
  void Init(Object& windowParent);
  void OnStart() override;
  static void Describe(Description& d);

 private:
  void Refresh();
  void TapAutoButton();
  Task<> OpenStartPopUp();

  Ref<Object> autoStartButtonDisasterObj, autoStartButtonLock, popUpParent;
  bool isLocked = true, isInDisaster = false;
};
