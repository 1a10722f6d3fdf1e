#pragma once

#include "framework/controls/tap_block.h"
#include "shell/home_scene_controller.h"

// While it exists, neither a screen nor Home's bars take taps.
class ScreenAsleep {
 public:
  // coverOrControls: a Ref to the object that covers the screen, or to the CanvasGroup of its controls.
  explicit ScreenAsleep(const auto& coverOrControls) : screen_(coverOrControls) { SetBars(false); }
  ~ScreenAsleep() { SetBars(true); }

 private:
  static void SetBars(bool takeTaps) {
    if (const auto& home = HomeSceneController::Instance()) home->SetActiveInteractableUpperLowerSideUIs(takeTaps);
  }
  const TapBlock screen_;
};
