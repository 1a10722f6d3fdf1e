#pragma once

#include "core/shared_bytes.h"
#include "resources/any_asset.h"

class Sprite;

namespace Manager {

// Pictures whose sprites are taken together.
struct SpriteAtlas {
  std::vector<AnyAsset> sprites;
};

enum class AssetKinds { All, Sprites, Atlases };

// What is in a package, in its order. Nothing, and a line in the log, when the file is damaged; a damaged asset alone
// is left out.
std::optional<std::vector<AnyAsset>> OpenAssetPackage(std::string_view name, SharedBytes file, AssetKinds kinds);

}  // namespace Manager
