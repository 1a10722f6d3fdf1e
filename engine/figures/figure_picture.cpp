#include "engine/figures/figure_picture.h"

#include "engine/draw/camera.h"
#include "engine/draw/sprite_renderer.h"

static const KnownComponent<FigurePicture> known;

void FigurePicture::Show(Camera& camera) {
  camera_ = camera;
  SetTexture(camera.Target());
}

Camera* FigurePicture::ShownCamera() const {
  const bool showsIt = camera_ && camera_->IsRunning() && camera_->Target().Get() == GetTexture().Get() &&
                       camera_->Background().a == 0 && Uv() == Rect{0, 0, 1, 1};
  return showsIt ? camera_.Get() : nullptr;
}

std::optional<Rect> FigurePicture::Covered() const {
  if (!camera_ || GetMaterial() || Uv() != Rect{0, 0, 1, 1})
    return std::nullopt;  // a shader may shine beyond the figure
  const Affine toTexture = Affine::Onto({0.5f, 0.5f, 0.5f, 0.5f}) * camera_->View();
  Vec2 low{1, 1}, high;
  for (const Visual* visual : camera_->object.GetAllInChildren<Visual>(false)) {
    const auto* const part = dynamic_cast<const SpriteRenderer*>(visual);
    if (!part) return std::nullopt;
    const Affine place = toTexture * part->object.ToWorld();
    for (const Vertex& corner : MakeQuad(part->SpriteRect())) {
      const Vec3 at = place * Vec3(corner.position);
      low = {std::min(low.x, std::max(at.x, 0.f)), std::min(low.y, std::max(at.y, 0.f))};
      high = {std::max(high.x, std::min(at.x, 1.f)), std::max(high.y, std::min(at.y, 1.f))};
    }
  }
  return Rect{low.x, low.y, std::max(high.x - low.x, 0.f), std::max(high.y - low.y, 0.f)};
}

void FigurePicture::Draw(Mesh& mesh) {
  const std::optional<Rect> part = Covered();
  if (!part) return RawImage::Draw(mesh);
  const Rect all = object.LocalRect();
  const Vec2 from = all.Min() + part->Min() * all.Size(), size = part->Size() * all.Size();
  mesh.Use(GetTexture());
  mesh.AddRect({from.x, from.y, size.x, size.y}, *part);
}
