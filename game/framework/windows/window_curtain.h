// WindowCurtain: dims what lies behind a window. A tap on it may close the window.
#pragma once

#include "framework/controls/z8_button.h"

class WindowCurtain : public Z8Button {
 public:
  void OnEnable() override;
  void OnPointerDown(PointerEvent& event) override;
  static void Describe(Description& d);

  // How many seconds after it appears the curtain ignores taps. The default covers the second half of a double tap on
  // the button that has opened the window. A window that ends a show needs more, as players tap to hurry the show.
  float deafFor = 0.4f;

 private:
  double shownAt = 0;
};
