// SpeedButton: lets a battle run faster, and slower again. The speed is normal once the button is gone.
#pragma once

#include "engine/component.h"

class Text;

class SpeedButton : public Component {
 public:
  void Toggle();
  void SetNormalSpeed() { SetFast(false); }
  void OnDestroy() override { SetNormalSpeed(); }
  static void Describe(Description& d);

 private:
  void SetFast(bool isOn);

  Ref<Text> label;
  bool isFast = false;
};
