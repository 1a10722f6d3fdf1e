/*
 * Converts the list of assets between MessagePack bytes and AssetInfo entries by way of a wrapper.
 */
#include "core/formats/asset_list.h"

namespace {

struct File {
  // Optional, so that ReadAssetList can tell missing entries from an empty list.
  std::optional<std::vector<AssetInfo>> files;
  static constexpr auto places = std::tuple(&File::files);
};

}  // namespace

OrError<std::vector<AssetInfo>> ReadAssetList(std::string_view data) {
  OrError<File> file = MessagePack::Unpack<File>(data);
  if (!file) return std::unexpected(file.error());
  if (!file->files) return std::unexpected("an asset list without entries");
  return std::move(*file->files);
}

Bytes WriteAssetList(const std::vector<AssetInfo>& files) { return MessagePack::Pack(File{files}); }
