// Skippable: an animation that a touch can cut short, as soon as the animation permits it. Copies share one state.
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
  // Returns true if the animation was stopped before its end. Tweens that it has started continue: complete or kill
  // them.
  Task<bool> Play(Task<> animation) const { return Race(std::move(animation), state); }

  void EnableSkip() const { state->touched = TouchManager::TouchEvent(); }
  void Skip() const { state->isSkipped = true; }  // has the effect of a touch. The animation may call it, too

 private:
  struct State {
    TouchWatch touched;
    bool isSkipped = false;
  };
  static Task<bool> Race(Task<> animation, std::shared_ptr<State> state);
  static Task<> WaitForSkip(std::shared_ptr<State> state);

  std::shared_ptr<State> state = std::make_shared<State>();
};

}  // namespace Ikusei
