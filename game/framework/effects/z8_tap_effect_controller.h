// Z8TapEffectController: a burst where a finger lands, and a trail that follows it.
#pragma once

#include "engine/object.h"

class Camera;

class Z8TapEffectController : public Component {
 public:
  void OnUpdate() override;
  static void Describe(Description& d);

 private:
  void Begin();
  void Follow();
  Object& MakeAtPointer(const Object& effect);
  Vec3 PointerInWorld();

  Ref<Object> tap_par, slide_par;  // templates of the burst and of the trail
  Ref<Camera> subCamera;           // the camera that shows the effects; by default the main one
  Ref<Object> actual_par;          // the trail of the latest touch
  bool is_hold = false;
};
