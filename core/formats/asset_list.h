// The list of every file that the content network holds.
#pragma once

#include "core/formats/bytes.h"
#include "core/formats/message_pack.h"

enum class AssetType : int32_t { AssetBundle, Script, Table };  // any other value: a plain file
enum class ActionType : int32_t { Normal, Replace, Delete };

struct AssetInfo {
  std::string filename;
  int32_t ver = 0;  // the list version in which the file last changed
  AssetType type = AssetType::AssetBundle;
  ActionType actionType = ActionType::Normal;
  float size = 0;  // in megabytes
  std::optional<DateTime> reservationDate;

  static constexpr auto places = std::tuple(&AssetInfo::filename, &AssetInfo::ver, &AssetInfo::type,
                                            &AssetInfo::actionType, &AssetInfo::size, &AssetInfo::reservationDate);
};

// The inflated form. A list without its entries is a fault, not an empty list.
OrError<std::vector<AssetInfo>> ReadAssetList(std::string_view data);
Bytes WriteAssetList(const std::vector<AssetInfo>& files);
