/*
 * Turns its sprite into one textured rectangle for the mesh, and asks for a redraw when the sprite
 * is replaced.
 */
#include "engine/draw/sprite_renderer.h"

#include "engine/description.h"

static const KnownComponent<SpriteRenderer> knownSpriteRenderer;

void SpriteRenderer::SetSprite(Asset<Sprite> sprite) {
  sprite_ = std::move(sprite);
  Redraw();
}

Rect SpriteRenderer::SpriteRect() const {
  if (!sprite_) return {};
  constexpr float canvasUnit = 10.f / 1280;
  // With pivot (0.5, 0.5) a sprite of 128 by 128 units is 1 wide and starts at (-0.5, -0.5).
  const Vec2 size = sprite_->size * canvasUnit, from = -(size * sprite_->pivot);
  return {from.x, from.y, size.x, size.y};
}

void SpriteRenderer::Draw(Mesh& mesh) {
  if (!sprite_) return;
  mesh.Use(sprite_->texture);
  mesh.AddRect(SpriteRect(), sprite_->Uv());
}

void SpriteRenderer::Describe(Description& d) {
  Visual::Describe(d);
  d.Property("sprite", &SpriteRenderer::GetSprite, &SpriteRenderer::SetSprite);
}
