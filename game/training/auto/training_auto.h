// What the screens of automatic training share: the countdown, the request for the result, and the disasters that the
// runs have met.
#pragma once

#include "core/date_time.h"
#include "engine/component.h"

class Text;
namespace Ikusei {
class DisasterAppearView;
}

namespace TrainingAutoStrings {
std::string FormatTime(TimeSpan span);  // "26:05:09"
}

Task<> CollectTrainingAutoResult();  // requests the result, and opens its scene
// Asks the player for confirmation, and ends the training. False: it goes on, or it was over already, which leads to
// its result.
Task<bool> GiveUpTrainingAuto(DateTime completeTime);

// Writes the remaining time into a text, once a second in real time. The countdown stops when its object is hidden.
class TrainingAutoCountdownTimer : public Component {
 public:
  void StartCountdown(Ref<Text> text, DateTime endAt, Callback<> onTick = {}, Callback<> onDone = {});
  void StopCountdown() { routine.Stop(); }

 private:
  Task<> CountDown(Ref<Text> timeText, DateTime endAt, Callback<> onTick, Callback<> onDone);
  Work routine;
};

// Shows the disaster in the store. When the player gives it up, the next disaster of the chain follows.
class TrainingAutoDisasterChain : public Component {
 public:
  struct Setup {
    // On the scene of the result: the first disaster has a cut-in, and the last one stays until the scene changes.
    bool isInResult = false;
    Callback<> onStopped;  // the player has given up a disaster, and the server knows
    Callback<> onEnd;      // no disaster is left, or the player has put it off
  };
  void Begin(Setup how);
  static void Describe(Description& d);

 private:
  void ShowNext(bool isUseCutIn);
  void Postpone();
  Task<> Discontinue();
  void End();
  void OnTouchDisasterCutInBackKeyButton();

  Ref<Ikusei::DisasterAppearView> disasterAppearView;
  Ref<Object> disasterCutInBackKeyButton;
  Setup setup;
};
