#include "engine/draw/sprite_package.h"

#include <cstring>

#include "core/log.h"

SpritePackage::SpritePackage(std::string_view name, Bytes file) {
  OrError<Package> package = Package::Open(std::move(file));
  if (!package) {
    Log::Error("package {}: {}", name, package.error());
    return;
  }
  package_ = std::move(*package);
  for (const PackageEntry& entry : package_->Entries()) {
    if (entry.kind != "sprite") continue;
    if (OrError<Picture> picture = ReadPicture(entry.data.data))
      sheets_.push_back({std::move(*picture), {}});
    else
      Log::Error("package {}, {}: {}", name, entry.name, picture.error());
  }
}

Asset<Texture> SpritePackage::TextureOf(Sheet& sheet) {
  if (auto shared = sheet.texture.lock()) return shared;
  const Picture& picture = sheet.picture;
  Bitmap bitmap(int(picture.width), int(picture.height));
  std::memcpy(bitmap.Pixels(), picture.pixels.data.data(), picture.pixels.data.size());
  const auto texture = std::make_shared<Texture>(std::move(bitmap));
  texture->SetRepeats(picture.repeats);
  sheet.texture = texture;
  return texture;
}

Asset<Sprite> SpritePackage::Make(Sheet& sheet, const PictureSprite& from) {
  const float unit = 1 / sheet.picture.pixelsPerUnit;
  const auto sprite = std::make_shared<Sprite>(std::string(from.name), TextureOf(sheet));
  sprite->part = {float(from.x), float(from.y), float(from.width), float(from.height)};
  sprite->size = sprite->part.Size() * unit;
  sprite->border = {float(from.left) * unit, float(from.bottom) * unit, float(from.right) * unit,
                    float(from.top) * unit};
  return sprite;
}

std::vector<Asset<Sprite>> SpritePackage::All() {
  std::vector<Asset<Sprite>> sprites;
  for (Sheet& sheet : sheets_)
    for (const PictureSprite& sprite : sheet.picture.sprites) sprites.push_back(Make(sheet, sprite));
  return sprites;
}

Asset<Sprite> SpritePackage::Find(std::string_view name) {
  for (Sheet& sheet : sheets_)
    for (const PictureSprite& sprite : sheet.picture.sprites)
      if (sprite.name == name) return Make(sheet, sprite);
  return nullptr;
}
