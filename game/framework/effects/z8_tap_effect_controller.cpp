/*
 * Polls the pointer on each update and switches between two states. While free, a new press makes
 * a burst and a trail; while held, the trail moves with the pointer until the release.
 */
#include "framework/effects/z8_tap_effect_controller.h"

#include "engine/description.h"
#include "engine/draw/camera.h"
#include "engine/input/pointer.h"

static const KnownComponent<Z8TapEffectController> knownZ8TapEffectController;

constexpr double burstSeconds = 0.8;
constexpr double trailSeconds = 0.45;  // how long the former trail stays when the next touch begins

void Z8TapEffectController::OnUpdate() {
  if (!is_hold && Pointer::WentDown()) return Begin();
  if (is_hold) Follow();
}

void Z8TapEffectController::Begin() {
  is_hold = true;
  // A trail isn't removed at its release but here, when the next touch begins, so two can be
  // visible for a short time.
  if (actual_par) Destroy(*actual_par, trailSeconds);
  actual_par = MakeAtPointer(*slide_par);
  Destroy(MakeAtPointer(*tap_par), burstSeconds);
}

void Z8TapEffectController::Follow() {
  // On release the trail isn't moved again and stays where it was last placed.
  is_hold = Pointer::IsHeld();
  if (is_hold && actual_par) actual_par->SetWorldPosition(PointerInWorld());
}

Object& Z8TapEffectController::MakeAtPointer(const Object& effect) {
  Object& made = Instantiate(effect, &object);
  made.SetWorldPosition(PointerInWorld());
  return made;
}

Vec3 Z8TapEffectController::PointerInWorld() {
  const Camera& camera = subCamera ? *subCamera : Camera::Main();
  return camera.ScreenToWorld(Pointer::Position());
}

void Z8TapEffectController::Describe(Description& d) {
  using T = Z8TapEffectController;
  d.Members<&T::tap_par, &T::slide_par>();
  d.OptionalMembers<&T::subCamera>();
}
