// BuiltInPictures: pictures that are part of the application and that templates may name.
//
//   static const BuiltInPictures title("title");   // content/art/title
#pragma once

#include "engine/assets.h"
#include "engine/draw/sprite_package.h"

class BuiltInPictures {
 public:
  explicit BuiltInPictures(std::string_view package);

 private:
  Asset<Sprite> Find(std::string_view name);

  const std::string name_;
  std::optional<SpritePackage> package_;  // opened when something is first looked for
  const AssetSource<Sprite> source_;
};
