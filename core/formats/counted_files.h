// An asset list as those see it who hand its files out. Clients fetch what has a higher version than they know; so
// versions go on from the list that clients got last, wherever that was built.
#pragma once

#include "core/formats/asset_list.h"

int64_t Fingerprint(std::string_view data);

struct CountedFile : AssetInfo {
  int64_t content = 0;  // a fingerprint; of a deleted file 0. Clients skip this place
  static constexpr auto places = std::tuple_cat(AssetInfo::places, std::tuple(&CountedFile::content));
};
using CountedFiles = std::vector<CountedFile>;

// Files whose content hasn't changed since the former list keep their version. All others get a higher one than any
// had, and than `above`; so do those that are gone, which are added as deletions.
void CountVersions(CountedFiles& files, const CountedFiles& former, int above = 0);

// The packed form, as the network holds it. What can't be read counts as no files.
CountedFiles ReadCountedFiles(std::string_view packed);
Bytes WriteCountedFiles(const CountedFiles& files);
