// Where assets come from. Each kind of asset has sources, and FindAsset asks them in turn.
//
//   static const AssetSource<Font> builtIn([](std::string_view name) { return OpenFont(name); });
#pragma once

#include "engine/asset.h"

// The part of a source that doesn't depend on the kind of asset; see AssetSource.
class AnyAssetSource {
 public:
  using Load = std::function<std::shared_ptr<void>(std::string_view name)>;
  AnyAssetSource(std::string_view kind, Load load);
  ~AnyAssetSource();
  AnyAssetSource(const AnyAssetSource&) = delete;

 private:
  friend std::shared_ptr<void> LookUpAsset(std::string_view, std::string_view);
  std::string_view kind_;
  Load load_;
};

// FindAsset asks all existing sources, the newest first. A source returns an empty asset for a name that it doesn't
// have. Loaded assets are shared: a source is asked again for the same name only once all handles are gone.
template <class T>
class AssetSource : AnyAssetSource {
 public:
  explicit AssetSource(std::function<Asset<T>(std::string_view name)> load)
      : AnyAssetSource(TypeName<T>(), [load = std::move(load)](std::string_view name) { return load(name).Shared(); }) {
  }
};
