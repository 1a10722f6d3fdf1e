// The pictures and sounds of the first scenes, which are part of the application.
#include "boot/splash/game_initializer.h"
#include "core/files.h"
#include "core/shared_bytes.h"
#include "engine/sound/audio_clip.h"
#include "framework/pictures.h"
#include "resources/cache/asset_package.h"

static const BuiltInPictures title("title");

// Opened at the first call and kept until the program ends. If the file can't be mapped or the
// package can't be opened, the list stays empty and isn't read again, so lookups find nothing.
static const std::vector<AnyAsset>& Calls() {
  static const std::vector<AnyAsset> all =
      Manager::OpenAssetPackage("calls", SharedBytes::Map(Files::BuiltIn("calls")).value_or(SharedBytes()),
                                Manager::AssetKinds::All)
          .value_or(std::vector<AnyAsset>());
  return all;
}

static const AssetSource<AudioClip> calls([](std::string_view name) -> Asset<AudioClip> {
  // Searches by exact name; an unknown one gives a null asset.
  const auto call = std::ranges::find(Calls(), name, &AnyAsset::Name);
  return call == Calls().end() ? nullptr : call->As<AudioClip>();
});

void GameInitializer::ReadBuiltIn() {
  BuiltInPictures::OpenAll();
  // Called only to fill the static list now, so the first sound doesn't have to wait for the file.
  Calls();
}
