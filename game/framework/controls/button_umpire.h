// ButtonUmpire: the press lock. Only one button of the whole client is pressed at a time.
#pragma once

#include "engine/component.h"
#include "engine/input/pointer.h"
#include "engine/time.h"

class ButtonUmpire {
 public:
  static constexpr double releaseSeconds = 0.1;

  static bool IsHit(const Object& button, Vec2 point) {  // whether a press at this point hits the button
    const auto hits = Pointer::WidgetsAt(point);
    return !hits.empty() && Pointer::FindHandler(Hook::PointerDown, hits.front()) == &button;
  }
  // Whether a button may be pressed now.
  static bool isEnabled() { return !holder || Time::Real() + timeSlack >= freeFrom; }
  static void Take(Component& button) {
    holder = button;
    freeFrom = std::numeric_limits<double>::infinity();
  }
  // Call this when the finger has left the button. The lock ends releaseSeconds later, in real time: players go on
  // tapping even while the game waits for pictures.
  static void LetGo(Component& button) {
    if (holder == &button) freeFrom = Time::Real() + releaseSeconds;
  }
  static void Free(Component& button) {  // does nothing while another button holds the lock
    if (holder == &button) holder = nullptr;
  }

 private:
  inline static Ref<Component> holder;  // the pressed button; empties itself when the button is destroyed
  // Outlives accounts: a moment's pause between two touches.
  inline static double freeFrom = 0;  // the real time from which other buttons may be pressed
};
