// FigurePicture: a RawImage for the texture of a camera that films the sprites below it on a clear background. Of that
// texture, it paints only the part in which they lie.
#pragma once

#include "engine/draw/raw_image.h"

class Camera;

class FigurePicture : public RawImage {
 public:
  void Show(Camera& camera);
  Camera* RunningCamera() const;  // or null

  struct Extent {
    Vec2 low, high;
  };
  Extent Figure() const;  // of its sprites; the texture reaches from 0 to 1. There must be a camera

  void OnPose() override { Redraw(); }

 protected:
  void Draw(Mesh& mesh) override;

 private:
  std::optional<Rect> Covered() const;  // of the texture, 0 to 1; nothing if that is unknown

  Ref<Camera> camera_;
};
