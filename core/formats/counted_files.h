// The asset list as the content server keeps it, with a fingerprint of each file. Clients fetch every file whose
// version is higher than the one they know, so a new list continues the versions of the list that was served last,
// wherever that was built.
#pragma once

#include "core/formats/asset_list.h"

int64_t Fingerprint(std::string_view data);

struct CountedFile : AssetInfo {
  int64_t content = 0;  // a fingerprint; 0 for a deleted file. Clients skip this element
  static constexpr auto places = std::tuple_cat(AssetInfo::places, std::tuple(&CountedFile::content));
};
using CountedFiles = std::vector<CountedFile>;

// Files with the same content as in the former list keep their version. New and changed files get a version higher
// than all former ones and than version `above`. So do files that are gone; they are listed as deleted.
void CountVersions(CountedFiles& files, const CountedFiles& former, int above = 0);

// The compressed list, as it is stored on the content network. A list that can't be read counts as empty.
CountedFiles ReadCountedFiles(std::string_view packed);
Bytes WriteCountedFiles(const CountedFiles& files);
