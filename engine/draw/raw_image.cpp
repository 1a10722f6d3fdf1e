/*
 * Draws a texture as a single rectangle; both setters request a redraw, because the mesh depends
 * on both values.
 */
#include "engine/draw/raw_image.h"

#include "engine/description.h"

static const KnownComponent<RawImage> knownRawImage;

void RawImage::SetTexture(Asset<Texture> texture) {
  texture_ = std::move(texture);
  Redraw();
}

void RawImage::SetUv(Rect uv) {
  uv_ = uv;
  Redraw();
}

void RawImage::SetNativeSize() {
  // A 512 x 256 texture with a uv_ width of 0.5 gives 256 x 256; without a texture the size stays.
  if (texture_) object.SetSize(texture_->Size() * Vec2{uv_.width, uv_.height});
}

void RawImage::Draw(Mesh& mesh) {
  mesh.Use(texture_);
  mesh.AddRect(object.LocalRect(), uv_);
}

void RawImage::Describe(Description& d) {
  Visual::Describe(d);
  d.Property("texture", &RawImage::GetTexture, &RawImage::SetTexture);
}
