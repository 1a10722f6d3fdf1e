// TurningDecorations: turns objects at speeds of their own, for as long as it is on.
#pragma once

#include "engine/component.h"

namespace CaulisEvent {

class TurningDecorations : public Component {
 public:
  void OnUpdate() override;
  static void Describe(Description& d);

 private:
  std::vector<Ref<Object>> rotateObjects;
  std::vector<float> rotateSpeeds;  // degrees a second
};

}  // namespace CaulisEvent
