// The sounds that are built into the application.
#include "core/files.h"
#include "core/formats/package.h"
#include "core/log.h"
#include "engine/assets.h"
#include "engine/sound/audio_clip.h"

// A package that can't be opened is logged and yields nothing, so that the other one can still
// supply its sounds.
static std::optional<Package> OpenBuiltIn(std::string_view name) {
  OrError<Package> package = Package::Open(Files::Read(Files::BuiltIn(name)).value_or(""));
  if (package) return std::move(*package);
  Log::Error("{}: {}", name, package.error());
  return std::nullopt;
}

static const AssetSource<AudioClip> sounds([](std::string_view name) -> Asset<AudioClip> {
  // Opened once, at the first request for a sound rather than at start-up.
  static const std::optional<Package> packages[] = {OpenBuiltIn("Permanent/Files"),
                                                    OpenBuiltIn("Temporary/Title/Files")};
  // The order matters: a name found in both packages is taken from the permanent one.
  for (const auto& package : packages)
    for (const PackageEntry& entry : package ? package->Entries() : std::span<const PackageEntry>())
      if (entry.kind == "sound" && entry.name == name) return LoadAudioClip(name, Bytes(entry.data.data));
  return nullptr;
});
