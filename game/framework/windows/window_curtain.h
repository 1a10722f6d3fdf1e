// WindowCurtain: dims what lies behind a window. A tap on it may close the window.
#pragma once

#include "framework/controls/z8_button.h"

class WindowCurtain : public Z8Button {
 public:
  void OnEnable() override;
  void OnPointerDown(PointerEvent& event) override;

 private:
  double shownAt = 0;
};
