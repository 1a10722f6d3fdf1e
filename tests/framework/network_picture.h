#pragma once

#include <filesystem>

#include "core/files.h"
#include "core/formats/compression.h"
#include "engine/draw/sprite_package.h"

// A picture from the built content, as clients get it from the network.
inline Asset<Sprite> NetworkPicture(std::string_view name) {
  const auto folder = std::filesystem::read_symlink("/proc/self/exe").parent_path() / "content/network/Files/Android";
  return SpritePackage(name, Lzma::Unpack(Files::Read(folder / name).value_or("")).value_or("")).Find(name);
}
