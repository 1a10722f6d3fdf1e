// The windows that may appear before the player can choose another reprint (a former event that is played again).
#pragma once

#include "framework/windows/passing_window.h"

namespace Events {

bool HasOtherReprints();  // whether there are reprints left to choose once the current one is finished

// Asks the player to end the running training run first.
class ReprintEventIkuseiConfirmWindow : public PassingWindow {
 public:
  void Open();
  void OnDecisionButton() { StartTask(Stop()); }
  void OnGoIkuseiButton();
  static void Describe(Description& d);

 private:
  Task<> Stop();
};

// Warns that the player hasn't opened all dialogues of the duo event, which the next choice would make unavailable.
class ReprintDevereruUnopenedAllDialogConfirmWindow : public PassingWindow {
 public:
  void Open(Callback<> decisionCallBack);
  void OnDecisionButton();
  static void Describe(Description& d);

 private:
  Callback<> decisionCallBack;
};

// Tells the player that they have earned all rewards of the chosen event. The result of a mission shows it once and
// continues when it closes.
class ReprintEventFinishConfirmationWindow : public PassingWindow {
 public:
  void Open(Callback<> onClosedByPlayer);
  void OnGoToEventTop();
  static void Describe(Description& d);

 private:
  void OnClosed() override;
  Callback<> callback;
  Ref<Object> nextEventText, lastEventText;
};

}  // namespace Events
