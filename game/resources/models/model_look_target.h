// ModelLookTarget: makes a character model look at the finger.
#pragma once

#include "engine/component.h"
#include "engine/figures/model_inputs.h"

class ModelLookTarget : public Component, public LookTarget {
 public:
  void Init(Vec3 faceOnScreen) { center = faceOnScreen; }  // -1 to 1 on each axis

  Vec3 GetPosition() override;
  bool IsActive() override { return true; }

  bool isReturnZero = false;  // makes the model look straight ahead, whatever the finger does

 private:
  Vec3 center;
};
