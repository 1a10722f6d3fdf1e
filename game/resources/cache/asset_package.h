#pragma once

#include "core/shared_bytes.h"
#include "resources/any_asset.h"

class Sprite;

namespace Manager {

// A package entry with several sprites that are loaded together.
struct SpriteAtlas {
  std::vector<AnyAsset> sprites;
};

enum class AssetKinds { All, Sprites, Atlases };

// Returns the assets of a package in their order. A damaged file is logged and gives none; a damaged asset is left out.
std::optional<std::vector<AnyAsset>> OpenAssetPackage(std::string_view name, SharedBytes file, AssetKinds kinds);

}  // namespace Manager
