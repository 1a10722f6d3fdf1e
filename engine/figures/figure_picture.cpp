/*
 * Cuts a camera's texture down to the bounding box of the sprites it films. Show has to come
 * first, as it supplies both the camera and the texture. Draw then gets the box from Covered,
 * which measures it through Figure, and paints the whole texture when Covered gives none.
 */
#include "engine/figures/figure_picture.h"

#include "engine/draw/camera.h"
#include "engine/draw/sprite_renderer.h"

static const KnownComponent<FigurePicture> knownFigurePicture;

void FigurePicture::Show(Camera& camera) {
  camera_ = camera;
  SetTexture(camera.Target());
}

Camera* FigurePicture::RunningCamera() const { return camera_ && camera_->IsRunning() ? camera_.Get() : nullptr; }

FigurePicture::Extent FigurePicture::Figure() const {
  const Affine toTexture = Affine::Onto({0.5f, 0.5f, 0.5f, 0.5f}) * camera_->View();
  constexpr float far = std::numeric_limits<float>::max();
  // Both start inverted, so the first corner replaces them. Without sprites they stay so, which
  // Covered turns into a width and height of 0.
  Vec2 low{far, far}, high{-far, -far};
  // The figure's children, because the camera itself may be hidden.
  for (const Object* figure : camera_->object.Children())
    for (const SpriteRenderer* part : figure->GetAllInChildren<SpriteRenderer>(false)) {
      const Affine place = toTexture * part->object.ToWorld();
      for (const Vertex& corner : MakeQuad(part->SpriteRect())) {
        const Vec3 at = place * Vec3(corner.position);
        low = {std::min(low.x, at.x), std::min(low.y, at.y)};
        high = {std::max(high.x, at.x), std::max(high.y, at.y)};
      }
    }
  return {low, high};
}

std::optional<Rect> FigurePicture::Covered() const {
  if (!camera_ || GetMaterial() || Uv() != Rect{0, 0, 1, 1})
    return std::nullopt;  // a shader may draw light around the figure
  const auto isSprite = [](const Visual* one) { return dynamic_cast<const SpriteRenderer*>(one) != nullptr; };
  // Figure measures nothing but sprites, so another kind of visual could reach outside the box and
  // be cut off.
  if (!std::ranges::all_of(camera_->object.GetAllInChildren<Visual>(false), isSprite)) return std::nullopt;
  const auto [low, high] = Figure();
  const auto cut = [](float value) { return std::clamp(value, 0.f, 1.f); };
  const float left = cut(low.x), bottom = cut(low.y);
  return Rect{left, bottom, std::max(cut(high.x) - left, 0.f), std::max(cut(high.y) - bottom, 0.f)};
}

void FigurePicture::Draw(Mesh& mesh) {
  const std::optional<Rect> part = Covered();
  if (!part) return RawImage::Draw(mesh);
  const Rect all = object.LocalRect();
  // The same shares cut the rectangle and the texture, so nothing shifts or stretches: between
  // -100 and 100, a part from 0.25 to 0.75 is drawn from -50 to 50.
  const Vec2 from = all.Min() + part->Min() * all.Size(), size = part->Size() * all.Size();
  mesh.Use(GetTexture());
  mesh.AddRect({from.x, from.y, size.x, size.y}, *part);
}
