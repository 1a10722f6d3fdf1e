// What the screens of automatic training share: the countdown, the result's request, and the disasters that it leaves.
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

Task<> CollectTrainingAutoResult();  // and goes to its scene
// Asks the player first. False: it goes on; or it is over already, which leads to its result.
Task<bool> GiveUpTrainingAuto(DateTime completeTime);

// Writes the time that is left into a text, once a second of real time. It stops when its object is hidden.
class TrainingAutoCountdownTimer : public Component {
 public:
  void StartCountdown(Ref<Text> text, DateTime endAt, Callback<> onTick = {}, Callback<> onDone = {});
  void StopCountdown() { routine.Stop(); }

 private:
  Task<> CountDown(Ref<Text> timeText, DateTime endAt, Callback<> onTick, Callback<> onDone);
  Work routine;
};

// Shows the store's disaster, and after each that the player gives up the next of its chain.
class TrainingAutoDisasterChain : public Component {
 public:
  struct Setup {
    bool isInResult = false;  // the first has a cut-in, and the last stays for the change of scene
    Callback<> onStopped;     // the server has let one go
    Callback<> onEnd;         // none is left, or the player has put it off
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
