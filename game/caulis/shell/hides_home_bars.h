// HidesHomeBars: hides Home's bars for as long as it is on and its screen is seen, however the player leaves.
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
