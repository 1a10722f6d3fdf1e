// What the first scenes show and let hear; it is part of the application.
#include "core/files.h"
#include "engine/sound/audio_clip.h"
#include "framework/pictures.h"
#include "resources/cache/asset_package.h"

static const BuiltInPictures title("title");

static std::vector<AnyAsset> OpenCalls() {
  return Manager::OpenAssetPackage("calls", Files::Read(Files::BuiltIn("calls")).value_or(""), Manager::AssetKinds::All)
      .value_or(std::vector<AnyAsset>());
}

static const AssetSource<AudioClip> calls([](std::string_view name) -> Asset<AudioClip> {
  static const std::vector<AnyAsset> all = OpenCalls();
  const auto call = std::ranges::find(all, name, &AnyAsset::Name);
  return call == all.end() ? nullptr : call->As<AudioClip>();
});
