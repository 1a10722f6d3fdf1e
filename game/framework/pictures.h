// BuiltInPictures: pictures that are part of the application and that templates may name.
//
//   static const BuiltInPictures title("title");   // content/art/title
#pragma once

#include "engine/assets.h"
#include "engine/draw/sprite_package.h"

class BuiltInPictures {
 public:
  explicit BuiltInPictures(std::string_view package);

  // Each package is opened when something is first looked for. This opens all of them before, on any thread.
  static void OpenAll();

 private:
  void Open() const;
  Asset<Sprite> Find(std::string_view name) const;

  const std::string name_;
  mutable std::optional<SpritePackage> package_;
  const AssetSource<Sprite> source_;
};
