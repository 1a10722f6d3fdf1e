// Crane: follows the finger above the pot and drops its jewel when the finger lifts.
#pragma once

#include "core/geometry.h"
#include "engine/component.h"

class Object;

namespace AF2026 {

class MainGameManager;

// Returns the crane's position for a touch of the play field. None if the touch is outside the area that moves the
// crane.
std::optional<float> CranePlaceAt(Vec2 touch);

class Crane : public Component {
 public:
  void Init(MainGameManager& manager);
  float Place() const { return object.LocalPosition().x; }
  void OnUpdate() override;
  void OnAppPause(bool) override { previousIsTapInRange = false; }  // the pause doesn't count as lifting the finger
  static void Describe(Description& d);

 private:
  Ref<MainGameManager> manager;
  Ref<Object> guideLineObject;
  bool previousIsTapInRange = false;
};

}  // namespace AF2026
