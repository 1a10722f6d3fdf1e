/*
 * Enters enabled cameras in the renderer's list and converts between the world and the pixels of a
 * camera's target. View leads from the world to -1..1, and both conversions build on it, one
 * forwards and one through its inverse.
 */
#include "engine/draw/camera.h"

#include "engine/description.h"
#include "engine/draw/renderer.h"
#include "engine/world.h"

static const KnownComponent<Camera> knownCamera;

static Renderer& TheRenderer() { return *World::Current().renderer; }

Camera& Camera::Main() { return TheRenderer().MainCamera(); }

void Camera::OnEnable() { TheRenderer().cameras.push_back(this); }
void Camera::OnDisable() { std::erase(TheRenderer().cameras, this); }
void Camera::DrawNow() { TheRenderer().DrawNow(*this); }

Vec2 Camera::PixelSize() const { return target_ ? target_->Size() : TheRenderer().screen.size; }

// The camera's scale is ignored, so a camera below a canvas sees the same as one beside the canvas.
Affine Camera::View() const {
  const Affine& place = object.ToWorld();
  const float turn = std::atan2(place.xAxis.y, place.xAxis.x) * 180 / std::numbers::pi_v<float>;
  const Vec2 pixels = PixelSize();
  // Half the width follows from the target's shape: a half height of 5 at 1280 x 720 gives 8.89.
  // The 1 keeps the transform invertible.
  const Vec3 reach{halfHeight_ * pixels.x / pixels.y, halfHeight_, 1};
  return Affine::Of(Vec3(place.origin.Flat()), {0, 0, turn}, reach).Inverse();
}

// Moves -1..1 to 0..2 and halves it: 0 on a target 720 wide gives 360.
Vec2 Camera::WorldToScreen(Vec3 world) const { return ((View() * world).Flat() + Vec2{1, 1}) * PixelSize() * 0.5f; }

Vec3 Camera::ScreenToWorld(Vec2 pixel) const {
  const Vec2 pixels = PixelSize();
  const Vec2 seen{pixel.x / pixels.x * 2 - 1, pixel.y / pixels.y * 2 - 1};
  return Vec3((View().Inverse() * Vec3(seen)).Flat());
}

void Camera::Describe(Description& d) {
  d.Property("halfHeight", &Camera::HalfHeight, &Camera::SetHalfHeight);
  d.Property("background", &Camera::Background, &Camera::SetBackground);
  d.Property("priority", &Camera::Priority, &Camera::SetPriority);
}
