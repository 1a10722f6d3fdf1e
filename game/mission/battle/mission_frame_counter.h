// MissionFrameCounter: shows developers how far a battle's playback is, in seconds and frames, so that its staging can
// be timed. It is visible while the frame rate is shown.
#pragma once

#include "engine/component.h"

class Text;

namespace Mission {

class MissionFrameCounter : public Component {
 public:
  void OnUpdate() override;
  static std::string TextAt(double seconds);  // seconds and frames of 1/30 s: "07 : 29"
  static void Describe(Description& d);

 private:
  Ref<Text> message;
  double elapsedTime = 0;
};

}  // namespace Mission
