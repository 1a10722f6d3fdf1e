// The sprites of asset packages.
#pragma once

#include "core/formats/package.h"
#include "engine/draw/sprite.h"

// Decodes the picture into `pixels`, an array of its width times its height, laid out as Bitmap::Pixels(). What can't
// be decoded is clear, and is logged.
void Unpack(const Picture& picture, uint32_t* pixels);
Bitmap BitmapOf(const Picture& picture);

// The sprites of one picture. They share a texture, which lives as long as any of them and keeps the picture's file.
class SpriteSheet {
 public:
  SpriteSheet(Picture picture, SharedBytes file) : picture_(std::move(picture)), file_(std::move(file)) {}

  std::vector<Asset<Sprite>> All();           // in the picture's order
  Asset<Sprite> Find(std::string_view name);  // empty if there is none

 private:
  Asset<Texture> GetTexture();
  Asset<Sprite> Make(const PictureSprite& from);

  Picture picture_;
  SharedBytes file_;
  std::weak_ptr<Texture> texture_;
};

class SpritePackage {
 public:
  // A damaged file is an empty package; its name is logged.
  SpritePackage(std::string_view name, SharedBytes file);

  std::vector<Asset<Sprite>> All();           // in the package's order
  Asset<Sprite> Find(std::string_view name);  // empty if there is none

 private:
  std::optional<Package> package_;
  std::vector<SpriteSheet> sheets_;
};
