// TouchManager: touches on the training screen that no control has handled. They are only counted, so that waiting for
// one needs no listener:
//
//   const TouchWatch touched = TouchManager::TouchEvent();
//   while (!touched && ...) co_await NextFrame();
#pragma once

#include "engine/component.h"

namespace Ikusei {

// True as soon as there has been a touch since this object was created.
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
  void OnClickScreenPre();      // for the player's touches
  static void OnClickScreen();  // simulates a touch, when auto or skip has been switched on

  static TouchWatch TouchEvent();                  // counts both kinds of touches
  static TouchWatch PureTouchEvent();              // counts only the player's touches
  static Task<> WaitUserTouch();                   // waits for the next touch of either kind
  static Task<> WaitTimeOrTouch(double waitTime);  // waits for such a touch, but at most waitTime seconds

  static void Describe(Description& d);
};

}  // namespace Ikusei
