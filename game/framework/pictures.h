// BuiltInPictures: pictures that are part of the application and that templates may name.
//
//   static const BuiltInPictures title("title");   // content/art/title
#pragma once

#include "engine/assets.h"
#include "engine/draw/sprite_package.h"

class BuiltInPictures {
 public:
  explicit BuiltInPictures(std::string_view package);

  // A package is opened when one of its pictures is first needed. OpenAll opens all of them in advance, on any thread.
  static void OpenAll();

 private:
  void Open() const;
  Asset<Sprite> Find(std::string_view name) const;

  const std::string name_;
  mutable std::optional<SpritePackage> package_;
  const AssetSource<Sprite> source_;
};
