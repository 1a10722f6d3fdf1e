// A heart that floats up from the heart button.
#pragma once

#include "engine/component.h"

class Image;

namespace AF2025 {

class HeartEffect : public Component {
 public:
  void StartHeartEffect(std::function<void()> onEnd);
  static void Describe(Description& d);

  // The heart's distance from the button, in canvas units. t: the elapsed share of the animation, from 0 to 1.
  static Vec2 SPath(float t);

 private:
  Ref<Image> picture;
};

}  // namespace AF2025
