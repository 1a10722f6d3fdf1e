// Skippable: an animation that a touch cuts short, from the moment that the animation allows it. Copies share one
// state.
//
//   Task<> CutInView::Show(bool isAuto) {
//     const Skippable skip;
//     if (co_await skip.Play(Animate(skip, isAuto))) JumpToEnd();
//   }
//   Task<> CutInView::Animate(Skippable skip, bool isAuto) {
//     ...
//     skip.EnableSkip();
//     if (isAuto) skip.Skip();
//     ...
//   }
#pragma once

#include "training/views/touch_manager.h"

namespace Ikusei {

class Skippable {
 public:
  // True when the animation was stopped before its end. Tweens that it has started go on: complete or kill them.
  Task<bool> Play(Task<> animation) const;

  void EnableSkip() const { state->touched = TouchManager::TouchEvent(); }
  void Skip() const { state->isSkipped = true; }  // as a touch would; the animation may call it itself

 private:
  struct State {
    TouchWatch touched;
    bool isSkipped = false;
  };
  static Task<> WaitForSkip(std::shared_ptr<State> state);

  std::shared_ptr<State> state = std::make_shared<State>();
};

}  // namespace Ikusei
