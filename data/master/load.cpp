/*
 * Downloads the file that title_info names, so that must be filled first, then unpacks it and lets
 * each catalogue binding load its sheet into this manager.
 */
#include "core/formats/compression.h"
#include "core/http.h"
#include "data/master/catalogue.h"
#include "data/title_info.h"
#include "resources/error_manager.h"
#include "util/environment.h"

namespace Manager {

Task<> DataManager::LoadMasterDataAsync() {
  const auto file = Http::Get(Util::TABLES_URL() + title_info->master_name);
  co_await Until([&file] { return file->Done(); });
  const auto container = Z8MasterData::GetRootAsMasterData(Deflate::Unpack(file->Body()).value_or(""));
  if (!container) {
    Debug::LogErrorFormat("master data: {}", container.error());
    co_return ErrorManager::Instance()->FatalError("00199", "", false);
  }
  // A sheet the container lacks is skipped, so its table stays as it was.
  for (const SheetBinding& binding : SheetCatalogue())
    if (const auto sheet = container->Master(size_t(binding.index)))
      binding.load(Sheet(*sheet, binding.index, binding.table), *this);
  end_loadMasterData = true;
}

}  // namespace Manager
