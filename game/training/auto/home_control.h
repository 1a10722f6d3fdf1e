// Automatic training on Home: the balloons over the training button, and the window that shows who is training.
#pragma once

#include "framework/windows/passing_window.h"
#include "training/auto/training_auto.h"

// The details of the automatic training in progress. The window destroys itself when it has closed.
class TrainingAutoDetailWindow : public PassingWindow {
 public:
  void Open(Callback<> onGivenUp);  // onGivenUp: the player has given up the training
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
  void Init();  // updates the state to the present time, and shows it
  // Call it for a training button outside Home. The details open on `screen`; playBgm restarts that screen's music
  // after a disaster.
  void LieOver(Object& screen, Callback<> playBgm);
  static bool HasTrainingAutoInfo();  // a training is in progress, or its result is due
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
  Ref<Object> screen;  // empty on Home
  Callback<> playBgm;
};
