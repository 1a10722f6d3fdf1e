// FigurePicture: a RawImage for the texture of a camera that films the sprites below it on a clear background. Most of
// the time they are painted in its place (see CameraView); otherwise it paints only the part in which they lie.
#pragma once

#include "engine/draw/painter.h"
#include "engine/draw/raw_image.h"

class FigurePicture : public RawImage, public CameraView {
 public:
  void Show(Camera& camera);
  Camera* ShownCamera() const override;

  std::optional<Rect> Covered() const;  // by the figure, of the texture, 0 to 1; nothing if that is unknown

  void OnPose() override { Redraw(); }

 protected:
  void Draw(Mesh& mesh) override;

 private:
  Ref<Camera> camera_;
};
