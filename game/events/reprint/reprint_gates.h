// What may stand between the player and the choice of another reprint.
#pragma once

#include "framework/windows/passing_window.h"

namespace Events {

bool HasOtherReprints();  // to choose once the running one is finished

// A run goes on, which must end first.
class ReprintEventIkuseiConfirmWindow : public PassingWindow {
 public:
  void Open();
  void OnDecisionButton() { StartTask(Stop()); }
  void OnGoIkuseiButton();
  static void Describe(Description& d);

 private:
  Task<> Stop();
};

// A duo event still has dialogues that the player hasn't opened.
class ReprintDevereruUnopenedAllDialogConfirmWindow : public PassingWindow {
 public:
  void Open(Callback<> decisionCallBack);
  void OnDecisionButton();
  static void Describe(Description& d);

 private:
  Callback<> decisionCallBack;
};

// All rewards of the chosen event are there. The mission's result shows it once, and then goes on.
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
