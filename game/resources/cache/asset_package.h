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

// The assets of a package, in its order. A damaged file gives none, and is logged; a single damaged asset is left out.
std::optional<std::vector<AnyAsset>> OpenAssetPackage(std::string_view name, SharedBytes file, AssetKinds kinds);

}  // namespace Manager
