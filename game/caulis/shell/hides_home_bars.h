// HidesHomeBars: hides Home's header and footer while it is enabled, and shows them again however the player leaves.
#pragma once

#include "engine/component.h"

namespace CaulisEvent {

class HidesHomeBars : public Component {
 public:
  void OnEnable() override { ShowBars(false); }
  void OnDisable() override { ShowBars(true); }

 private:
  static void ShowBars(bool isShown);
};

}  // namespace CaulisEvent
