// RepeatButton: steps once for a tap, and again and again while it is held, like the plus beside a number. It stops
// without a further step when the finger drags the list that it lies in.
#pragma once

#include "engine/component.h"
#include "engine/event.h"

class RepeatButton : public Component {
 public:
  Event<> step;  // after `delay`, then every `interval`, and once more when it is let go
  float delay = 0.6f, interval = 0.1f;

  bool IsHeld() const { return hold_.IsRunning(); }
  void Cancel() { hold_.Stop(); }  // ends the hold without a last step, as hiding it does

  void OnPointerDown(PointerEvent&) override;
  void OnPointerUp(PointerEvent& event) override;
  void OnPointerClick(PointerEvent&) override { Release(); }
  void OnPointerExit(PointerEvent&) override;
  void OnDisable() override { Cancel(); }
  static void Describe(Description& d);

 private:
  Task<> Repeat();
  void Release();

  Work hold_;
};
