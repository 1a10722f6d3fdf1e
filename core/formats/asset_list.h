// The list of all files on the content network, from which clients download.
#pragma once

#include "core/formats/bytes.h"
#include "core/formats/message_pack.h"

enum class AssetType : int32_t { AssetBundle, Script, Table };  // any other value: a plain file
// Normal files are always downloaded, Replace files only to renew a copy that the device has. Delete removes the copy.
enum class ActionType : int32_t { Normal, Replace, Delete };

struct AssetInfo {
  std::string filename;
  int32_t ver = 0;  // the list version in which the file last changed
  AssetType type = AssetType::AssetBundle;
  ActionType actionType = ActionType::Normal;
  float size = 0;                           // in megabytes
  std::optional<DateTime> reservationDate;  // set for a new version that is to take effect at this time

  static constexpr auto places = std::tuple(&AssetInfo::filename, &AssetInfo::ver, &AssetInfo::type,
                                            &AssetInfo::actionType, &AssetInfo::size, &AssetInfo::reservationDate);
};

// Reads the decompressed list. Data without an array of entries is an error, not an empty list.
OrError<std::vector<AssetInfo>> ReadAssetList(std::string_view data);
Bytes WriteAssetList(const std::vector<AssetInfo>& files);
