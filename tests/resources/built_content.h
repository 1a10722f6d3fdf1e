// The sample content as the build has made it, for tests and benches that show real figures. It needs the managers.
#pragma once

#include <filesystem>
#include <thread>

#include "core/files.h"
#include "core/formats/compression.h"
#include "core/pending.h"
#include "data/data_manager.h"
#include "data/master/catalogue.h"
#include "resources/resource_manager.h"
#include "util/servers/environment.h"

namespace BuiltContent {

inline std::filesystem::path Network() {
  return std::filesystem::read_symlink("/proc/self/exe").parent_path() / "content/network";
}

inline bool Has(std::string_view package) { return Files::Exists(Network() / "Files/Android" / package); }

// Puts a package on the device.
inline void Download(const std::string& package) {
  const Bytes packed = Files::Read(Network() / "Files/Android" / package).value();
  Files::Write(Util::CACHE_PATH() + package, Lzma::Unpack(packed).value()).value();
}

inline AnyAsset Load(const std::string& package) {
  Manager::ResourceManager& resources = *Manager::ResourceManager::Instance();
  Download(package);
  resources.GetObject(package, {});
  for (int frame = 0; frame < 10'000 && !resources.CheckObjectIsLoad(package); ++frame) {
    if (Pending::Any()) std::this_thread::sleep_for(std::chrono::milliseconds(1));  // a worker reads it
    World::Current().Step(0);
  }
  return resources.GetObjectDirect(package);
}

inline void LoadTables(const Bytes& masterData = *Files::Read(Network() / "Tables/Z8MasterData")) {
  const auto data = Z8MasterData::GetRootAsMasterData(*Deflate::Unpack(masterData));
  for (const Manager::SheetBinding& binding : Manager::SheetCatalogue())
    if (const auto sheet = data->Master(size_t(binding.index)))
      Manager::Load(binding, Sheet(*sheet, binding.index, binding.table), *Manager::DataManager::Instance());
}

}  // namespace BuiltContent
