// The textures "wipe_horizontal", "wipe_vertical", "wipe_middle" and "wipe_centre": masks for the shader "wipe". They
// begin at the left, at the top, along the line at mid-height and in the centre.
#include "engine/assets.h"
#include "engine/draw/texture.h"

static Asset<Texture> MaskOf(float (*order)(Vec2 at)) {
  constexpr int size = 64;
  Bitmap mask(size, size);
  for (int y = 0; y < size; ++y)
    for (int x = 0; x < size; ++x) {
      const float grey = order(Vec2{float(x), float(y)} / (size - 1));
      mask.Set(x, y, {grey, grey, grey});
    }
  return std::make_shared<Texture>(std::move(mask));
}

static const AssetSource<Texture> masks([](std::string_view name) -> Asset<Texture> {
  if (name == "wipe_horizontal") return MaskOf([](Vec2 at) { return at.x; });
  if (name == "wipe_vertical") return MaskOf([](Vec2 at) { return 1 - at.y; });
  if (name == "wipe_middle") return MaskOf([](Vec2 at) { return std::abs(at.y - 0.5f) * 2; });
  if (name == "wipe_centre")
    return MaskOf([](Vec2 at) { return (at - Vec2{0.5f, 0.5f}).Length() * std::numbers::sqrt2_v<float>; });
  return nullptr;
});
