// TouchManager: the touches on the training screen that no control has taken. It counts them, so that a wait leaves no
// listener behind:
//
//   const TouchWatch touched = TouchManager::TouchEvent();
//   while (!touched && ...) co_await NextFrame();
#pragma once

#include "engine/component.h"

namespace Ikusei {

// True once there has been a touch since it was made.
class TouchWatch {
 public:
  TouchWatch() = default;  // never true
  explicit TouchWatch(const int& counter) : counter(&counter), start(counter) {}
  explicit operator bool() const { return counter && *counter != start; }

 private:
  const int* counter = nullptr;
  int start = 0;
};

class TouchManager : public Component {
 public:
  void OnClickScreenPre();      // the player's touch
  static void OnClickScreen();  // a simulated one: auto or skip has been switched on

  static TouchWatch TouchEvent();      // for touches of either kind
  static TouchWatch PureTouchEvent();  // only for the player's
  static Task<> WaitUserTouch();       // for the next of either kind
  static Task<> WaitTimeOrTouch(double waitTime);

  static void Describe(Description& d);
};

}  // namespace Ikusei
