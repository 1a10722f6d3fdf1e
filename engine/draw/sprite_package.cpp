/*
 * Makes sprites from the pictures in asset packages. SpritePackage reads the entries of kind
 * "sprite" into sheets, and each sheet makes its sprites on request, around one shared texture.
 * Pixels are decoded separately, by Unpack.
 */
#include "engine/draw/sprite_package.h"

#include <webp/decode.h>

#include <cstring>

#include "core/log.h"
#include "engine/draw/packed_texture.h"

// Removes colour where there is no alpha: lossy compression leaves a little there, which would appear as a seam.
static void KeepPremultiplied(std::span<uint32_t> pixels) {
  for (uint32_t& pixel : pixels) {
    const uint32_t alpha = pixel >> 24;
    // Limits each channel to alpha, the most that a premultiplied colour can have: at alpha 0x80,
    // a channel of 0xff becomes 0x80. Both sides of each comparison are shifted alike, so the
    // channels can stay in place.
    pixel = alpha << 24 | std::min(pixel & 0xff0000, alpha << 16) | std::min(pixel & 0xff00, alpha << 8) |
            std::min(pixel & 0xff, alpha);
  }
}

void Unpack(const Picture& picture, uint32_t* pixels) {
  const std::string_view data = picture.pixels.data;
  if (!picture.isWebp) {
    std::memcpy(pixels, data.data(), data.size());
    return;
  }
  const size_t row = picture.width * sizeof(uint32_t), count = size_t(picture.width) * picture.height;
  if (WebPDecodeRGBAInto(reinterpret_cast<const uint8_t*>(data.data()), data.size(), reinterpret_cast<uint8_t*>(pixels),
                         row * picture.height, int(row)))
    return KeepPremultiplied({pixels, count});
  // Failed decoding may have left some pixels behind, so all are cleared.
  std::fill_n(pixels, count, 0);
  Log::Error("a damaged picture of {} x {}", picture.width, picture.height);
}

Bitmap BitmapOf(const Picture& picture) {
  Bitmap bitmap(int(picture.width), int(picture.height));
  Unpack(picture, bitmap.Pixels());
  return bitmap;
}

// The sheet holds the texture only weakly. Once the last sprite is gone, the next request builds a
// new one from the picture and file kept here.
Asset<Texture> SpriteSheet::GetTexture() {
  if (auto shared = texture_.lock()) return shared;
  const std::shared_ptr<Texture> texture = std::make_shared<PackedTexture>(picture_, file_);
  texture_ = texture;
  return texture;
}

Asset<Sprite> SpriteSheet::Make(const PictureSprite& from) {
  // Size and border are converted to canvas units, while `part` stays in pixels: 200 x 100 pixels
  // at 2 pixels per unit give a size of 100 x 50.
  const float unit = 1 / picture_.pixelsPerUnit;
  const auto sprite = std::make_shared<Sprite>(std::string(from.name), GetTexture());
  sprite->part = {float(from.x), float(from.y), float(from.width), float(from.height)};
  sprite->size = sprite->part.Size() * unit;
  sprite->border = {float(from.left) * unit, float(from.bottom) * unit, float(from.right) * unit,
                    float(from.top) * unit};
  sprite->pivot = {from.pivotX, from.pivotY};
  return sprite;
}

std::vector<Asset<Sprite>> SpriteSheet::All() {
  std::vector<Asset<Sprite>> sprites;
  for (const PictureSprite& sprite : picture_.sprites) sprites.push_back(Make(sprite));
  return sprites;
}

// Each call makes a new Sprite, so two results for one name are different objects.
Asset<Sprite> SpriteSheet::Find(std::string_view name) {
  const auto sprite = std::ranges::find(picture_.sprites, name, &PictureSprite::name);
  return sprite == picture_.sprites.end() ? nullptr : Make(*sprite);
}

SpritePackage::SpritePackage(std::string_view name, SharedBytes file) {
  OrError<Package> package = Package::Open(std::move(file));
  if (!package) {
    Log::Error("package {}: {}", name, package.error());
    return;
  }
  // Stored before the loop, which goes through the entries of the package in its final place.
  package_ = std::move(*package);
  for (const PackageEntry& entry : package_->Entries()) {
    if (entry.kind != "sprite") continue;
    // A damaged picture is logged and left out; the others still load.
    if (OrError<Picture> picture = ReadPicture(entry.data.data))
      sheets_.emplace_back(std::move(*picture), package_->File());
    else
      Log::Error("package {}, {}: {}", name, entry.name, picture.error());
  }
}

std::vector<Asset<Sprite>> SpritePackage::All() {
  std::vector<Asset<Sprite>> sprites;
  for (SpriteSheet& sheet : sheets_) std::ranges::move(sheet.All(), std::back_inserter(sprites));
  return sprites;
}

// If several sheets have a sprite of this name, the first in the package wins.
Asset<Sprite> SpritePackage::Find(std::string_view name) {
  for (SpriteSheet& sheet : sheets_)
    if (Asset<Sprite> sprite = sheet.Find(name)) return sprite;
  return nullptr;
}
