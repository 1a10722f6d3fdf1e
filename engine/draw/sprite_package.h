// SpritePackage: the sprites of one asset package. Those of one picture share a texture, which lives as long as any of
// them.
#pragma once

#include "core/formats/package.h"
#include "engine/draw/sprite.h"

class SpritePackage {
 public:
  // A damaged file is an empty package; the log tells its name.
  SpritePackage(std::string_view name, Bytes file);

  std::vector<Asset<Sprite>> All();           // in the package's order
  Asset<Sprite> Find(std::string_view name);  // empty if there is none

 private:
  struct Sheet {
    Picture picture;
    std::weak_ptr<Texture> texture;
  };
  static Asset<Texture> TextureOf(Sheet& sheet);
  static Asset<Sprite> Make(Sheet& sheet, const PictureSprite& sprite);

  std::optional<Package> package_;
  std::vector<Sheet> sheets_;
};
