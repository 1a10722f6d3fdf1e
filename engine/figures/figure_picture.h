// FigurePicture: a RawImage for the texture of a camera that films the sprites below it on a clear background. It
// paints only the part in which they lie, which saves blending about half of the pixels.
#pragma once

#include "engine/draw/raw_image.h"

class Camera;

class FigurePicture : public RawImage {
 public:
  void Show(Camera& camera);

  void OnPose() override { Redraw(); }

 protected:
  void Draw(Mesh& mesh) override;

 private:
  std::optional<Rect> Covered() const;  // of the texture, 0 to 1; nothing if that is unknown

  Ref<Camera> camera_;
};
