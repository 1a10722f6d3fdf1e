// Crane: follows the finger along the top of the pot, and lets its jewel go when the finger is lifted.
#pragma once

#include "core/geometry.h"
#include "engine/component.h"

class Object;

namespace AF2026 {

class MainGameManager;

// Where a touch of the play field puts the crane; nothing outside of the zone that it answers to.
std::optional<float> CranePlaceAt(Vec2 touch);

class Crane : public Component {
 public:
  void Init(MainGameManager& manager);
  float Place() const { return object.LocalPosition().x; }
  void OnUpdate() override;
  void OnAppPause(bool) override { previousIsTapInRange = false; }  // the finger wasn't lifted
  static void Describe(Description& d);

 private:
  Ref<MainGameManager> manager;
  Ref<Object> guideLineObject;
  bool previousIsTapInRange = false;
};

}  // namespace AF2026
