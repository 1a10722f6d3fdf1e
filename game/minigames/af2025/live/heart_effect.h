// Hearts that float up from the heart button.
#pragma once

#include "engine/component.h"

class Image;

namespace AF2025 {

class HeartEffect : public Component {
 public:
  void StartHeartEffect(std::function<void()> onEnd);
  static void Describe(Description& d);

  static Vec2 SPath(float t);  // how far a heart has come, in canvas units, when this share of its time has passed

 private:
  Ref<Image> picture;
};

}  // namespace AF2025
