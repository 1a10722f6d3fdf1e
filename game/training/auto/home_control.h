// Automatic training on Home: the balloons over the training button, and the window that tells who is training.
#pragma once

#include "framework/windows/passing_window.h"
#include "training/auto/training_auto.h"

// It destroys itself when it has closed.
class TrainingAutoDetailWindow : public PassingWindow {
 public:
  void Open(Callback<> onGivenUp);  // while it is going on
  static void Describe(Description& d);

 private:
  void OnTouchGiveUp() { StartTask(GiveUp()); }
  Task<> GiveUp();

  Ref<Text> partyName, spotName, timeText;
  Ref<Object> partyIconParents;
  Ref<TrainingAutoCountdownTimer> countdownView;
  Callback<> onUpdateView;
  DateTime completeTime;
};

class HomeScreenTrainingAutoController : public Component {
 public:
  void Init();  // catches up with the clock, and shows the state
  // For a button that isn't Home's: where its window opens, and what plays again after a disaster.
  void LieOver(Object& screen, Callback<> playBgm);
  static bool HasTrainingAutoInfo();
  void OnButtonClick();

  void OnEnable() override { Init(); }
  static void Describe(Description& d);

 private:
  void UpdateView();
  void StartTimers();
  void OpenDetailWindow();
  void ShowDisaster();

  Ref<Object> marker, ikuseiButtonMask, doingBalloon, completeBalloon, disasterObject;
  Ref<Text> doingBalloonTimeText, disasterBalloonTimeText, disasterBalloonNumText;
  Ref<TrainingAutoCountdownTimer> countdownView;
  Ref<Object> screen;  // none on Home
  Callback<> playBgm;
};
