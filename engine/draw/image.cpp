#include "engine/draw/image.h"

#include "engine/description.h"

static const KnownComponent<Image> known;

void Image::SetSprite(Asset<Sprite> sprite) {
  sprite_ = std::move(sprite);
  Redraw();
}

void Image::SetNativeSize() {
  if (sprite_) object.SetSize(sprite_->size);
}

void Image::Draw(Mesh& mesh) {
  if (sprite_) mesh.Use(sprite_->texture);
  mesh.AddRect(object.LocalRect(), sprite_ ? sprite_->Uv() : Rect{0, 0, 1, 1});
}

void Image::Describe(Description& d) {
  Visual::Describe(d);
  d.Property("sprite", &Image::GetSprite, &Image::SetSprite);
}
