// PressAndHoldButton: raises events when it is pressed and when it is released. Other buttons work meanwhile.
#pragma once

#include "engine/component.h"
#include "engine/event.h"

class PressAndHoldButton : public Component {
 public:
  Event<> OnClick;    // raised as soon as it is pressed
  Event<> OnRelease;  // raised when the finger is lifted or moves away

  void OnPointerDown(PointerEvent&) override;
  void OnPointerClick(PointerEvent&) override { Release(); }
  void OnPointerExit(PointerEvent&) override { Release(); }
  void OnDisable() override { Release(); }
  static void Describe(Description& d);

 private:
  void Release();
  bool isPress = false;
};
