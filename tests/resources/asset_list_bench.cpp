/*
 * Measures how long it takes to unpack, read and check a list of 100,000 assets against a folder
 * with a file for each entry. The folder and the packed list are made beforehand, so only the
 * function given to Measure() is timed.
 */
#include <fmt/core.h>
#include <unistd.h>

#include "core/files.h"
#include "core/formats/compression.h"
#include "resources/assets/file_asset_list.h"
#include "tests/bench/bench.h"

namespace {

// From the packed list to what this device has to fetch, with as many files on the device as in the list.
const Bench assetList("asset-list", [] {
  constexpr int fileCount = 100'000;
  const std::string folder = fmt::format("/tmp/asset-list-{}/", getpid());
  (void)Files::MakeFolder(folder);
  std::vector<AssetInfo> files;
  for (int i = 0; i < fileCount; ++i) {
    const ActionType action = i % 2 ? ActionType::Normal : ActionType::Replace;
    files.push_back({fmt::format("card_illustration_{}", i), i % 500 + 1, AssetType::AssetBundle, action, 0.3f});
    (void)Files::Append(folder + files.back().filename, "");
  }
  const Bytes packed = Deflate::Pack(WriteAssetList(files));
  Measure(
      "asset-list", fileCount,
      [&] {
        std::atomic<size_t> checkCount = 0;
        const auto list = ReadAssetList(*Deflate::Unpack(packed));
        const auto checked = Dedo::Z8::FileAssetList::Check(*list, 1, DateTime(2025, 1, 1), folder, checkCount);
        // Odd entries are Normal and have versions 2 to 500, all above the device's 1, so these
        // 50,000 alone must reach the limit.
        if (checked->downloadFiles.size() < fileCount / 2) fmt::print("files are missing\n");
      },
      15);
  (void)Files::Delete(folder);
});

}  // namespace
