// HitsujiAnimationController: a sheep and its companion, who walk past on loading screens.
#pragma once

#include <array>

#include "engine/component.h"

class ClipPlayer;

class HitsujiAnimationController : public Component {
 public:
  void OnPhysicsStep() override;
  static void Describe(Description& d);

 private:
  std::array<Ref<ClipPlayer>, 2> HitsujiAnimation;  // of the sheep and of the companion; they have the same clips
  Ref<Object> hitsujiImage, companionImage;
};
