// A heart that floats up from the heart button.
#pragma once

#include "engine/component.h"

class Image;

namespace AF2025 {

class HeartEffect : public Component {
 public:
  void StartHeartEffect(std::function<void()> onEnd);
  static void Describe(Description& d);

  static Vec2 SPath(float t);  // the distance from the button after the share t of the animation, in canvas units

 private:
  Ref<Image> picture;
};

}  // namespace AF2025
