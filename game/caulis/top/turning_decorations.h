// TurningDecorations: rotates objects at different speeds while it is enabled.
#pragma once

#include "engine/component.h"

namespace CaulisEvent {

class TurningDecorations : public Component {
 public:
  void OnUpdate() override;
  static void Describe(Description& d);

 private:
  std::vector<Ref<Object>> rotateObjects;
  std::vector<float> rotateSpeeds;  // in degrees per second
};

}  // namespace CaulisEvent
