// FigurePicture: a RawImage for the texture of a camera that films the sprites below it on a clear background. Of that
// texture, it paints only the part in which they lie.
#pragma once

#include "engine/draw/raw_image.h"

class Camera;

class FigurePicture : public RawImage {
 public:
  void Show(Camera& camera);
  Camera* RunningCamera() const;  // the camera, if it is running; otherwise null

  struct Extent {
    Vec2 low, high;
  };
  Extent Figure() const;  // the area of the sprites in the texture, which reaches from 0 to 1. Needs a running camera

  void OnPose() override { Redraw(); }

 protected:
  void Draw(Mesh& mesh) override;

 private:
  std::optional<Rect> Covered() const;  // the part of the texture that the sprites cover, 0 to 1, if that is known

  Ref<Camera> camera_;
};
