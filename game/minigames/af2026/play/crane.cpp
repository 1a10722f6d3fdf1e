/*
 * Turns a held pointer into a crane position and its release into a drop. CranePlaceAt decides
 * which touches count, and OnUpdate compares each frame with the one before through
 * previousIsTapInRange.
 */
#include "minigames/af2026/play/crane.h"

#include "engine/input/pointer.h"
#include "minigames/af2026/play/main_game_manager.h"

namespace AF2026 {

static const KnownComponent<Crane> knownCrane;

std::optional<float> CranePlaceAt(Vec2 touch) {
  constexpr float halfWidth = 360, halfHeight = 640;
  // Leaves out the corner with the skill button.
  constexpr float tapXLimit = 250, tapYBottomBorder = -465, tapXBottomLeftLimit = -150;
  const bool isInField = std::abs(touch.x) <= halfWidth && std::abs(touch.y) <= halfHeight;
  // At a height of -500 the left border is -150, so x = -200 is refused there, though it is
  // accepted at height 0.
  const float left = touch.y < tapYBottomBorder ? tapXBottomLeftLimit : -tapXLimit;
  if (!isInField || touch.x < left || touch.x > tapXLimit) return {};
  return std::clamp(touch.x, -JewelGame::craneLimit, JewelGame::craneLimit);
}

void Crane::Init(MainGameManager& game) {
  manager = game;
  previousIsTapInRange = false;
  object.SetLocalPosition({0, JewelGame::craneHeight, 0});
  guideLineObject->SetActive(false);
}

void Crane::OnUpdate() {
  if (!manager || !manager->CanUseCrane()) {
    // Forgetting the touch keeps a finger that lifts while the crane is blocked from dropping a
    // jewel later.
    previousIsTapInRange = false;
    guideLineObject->SetActive(false);
    return;
  }
  std::optional<float> place;
  const bool hasJewel = manager->Game().NowJewel() > 0, isTouched = hasJewel && Pointer::IsHeld();
  if (isTouched) place = CranePlaceAt(Pointer::PointOn(manager->object, Pointer::Position()));
  if (place) object.SetLocalPosition({*place, JewelGame::craneHeight, 0});
  guideLineObject->SetActive(place.has_value());
  // Sliding out of the area with the finger down clears the flag without a drop, so lifting it out
  // there does nothing.
  if (!isTouched && previousIsTapInRange) manager->DropNowJewel();
  previousIsTapInRange = place.has_value();
}

void Crane::Describe(Description& d) { d.Members<&Crane::guideLineObject>(); }

}  // namespace AF2026
