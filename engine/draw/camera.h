// Camera: shows a part of the world, with every visual in it, on the screen or in a texture. It fills the texture only
// while a visual shows that.
#pragma once

#include "engine/draw/texture.h"
#include "engine/object.h"

class Camera : public Component {
 public:
  static Camera& Main();  // the camera of the lowest priority that draws on the screen; there always is one

  float HalfHeight() const { return halfHeight_; }  // half the height of its view, in units of the world
  void SetHalfHeight(float halfHeight) { halfHeight_ = halfHeight; }
  Colour Background() const { return background_; }
  void SetBackground(Colour colour) { background_ = colour; }
  int Priority() const { return priority_; }  // a camera with a higher priority draws later, over the others
  void SetPriority(int priority) { priority_ = priority; }
  // The texture into which it draws, which no other camera uses; none: the screen.
  const Asset<RenderTexture>& Target() const { return target_; }
  void SetTarget(Asset<RenderTexture> target) { target_ = std::move(target); }

  void DrawNow();  // draws at once, even if the camera is off

  Vec2 PixelSize() const;                // the size of its target in pixels
  Vec2 WorldToScreen(Vec3 world) const;  // to pixels of its target, from the lower left corner
  Vec3 ScreenToWorld(Vec2 pixel) const;  // to the world, at z = 0
  Affine View() const;                   // maps the world to -1..1 on both axes of its target

  void OnEnable() override;
  void OnDisable() override;
  static void Describe(Description& d);

 private:
  float halfHeight_ = 5;
  Colour background_{0, 0, 0, 0};
  int priority_ = 0;
  Asset<RenderTexture> target_;
};
