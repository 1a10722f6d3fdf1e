#include "core/formats/compression.h"
#include "core/parallel.h"
#include "data/home/home_screen_display_info.h"
#include "data/master/catalogue.h"
#include "data/player/tutorial_util.h"
#include "resources/error_manager.h"
#include "resources/resource_manager.h"
#include "util/servers/environment.h"

namespace Manager {

using Z8MasterData::MasterData;

// ---- the file

static OrError<MasterData> Open(const Bytes& file) {
  OrError<Bytes> unpacked = Deflate::Unpack(file);
  return unpacked ? Z8MasterData::GetRootAsMasterData(std::move(*unpacked)) : std::unexpected(unpacked.error());
}

// From this device or the network. A damaged file counts as one that isn't there.
static Task<std::optional<MasterData>> GetMasterData() {
  const std::string name = Util::GetMasterDataFileName();
  for (int attempt = 0; attempt < 2; ++attempt) {
    const auto file = co_await ResourceManager::Instance()->GetBytesAsync(name, true, false, true);
    if (!file) break;
    OrError<MasterData> data = Open(*file);
    if (data) co_return std::move(*data);
    Debug::LogErrorFormat("{}: {}", name, data.error());
    ResourceManager::DeleteFile(name);
  }
  co_return std::nullopt;
}

// ---- the tables

namespace {

constexpr int neededSheets[] = {0, 1, 13};  // nothing works without these

bool IsNeeded(const SheetBinding& binding) { return std::ranges::count(neededSheets, binding.index) > 0; }

struct Outcome {
  std::string fault;
  std::shared_ptr<const void> former;  // the table that was replaced
};

Outcome Fill(const SheetBinding& binding, const MasterData& data, DataManager& store) {
  const auto cells = data.Master(size_t(binding.index));
  if (!cells) return {IsNeeded(binding) ? fmt::format("there is no sheet {}", binding.index) : ""};
  const Sheet sheet(*cells, binding.index, binding.table);
  try {
    return {"", binding.load(sheet, store)};
  } catch (const BadCell& error) {
    return {error.what()};
  } catch (const std::exception& error) {
    return {fmt::format("{}: {}", sheet.Name(), error.what())};
  }
}

// Some features come later than their sheets.
void TellUnread(const MasterData& data) {
  int unread = 0;
  for (int i = 0; i < int(data.MasterLength()); ++i)
    if (data.Master(size_t(i))->DataLength() > 0 &&
        !std::ranges::binary_search(SheetCatalogue(), i, {}, &SheetBinding::index))
      ++unread;
  if (unread > 0) Debug::LogFormat("no table reads {} of {} sheets", unread, data.MasterLength());
}

}  // namespace

// Fills the tables, each on any processor. A table whose sheet has a fault stays as it was.
DataManager::LoadResult DataManager::FillTables(const MasterData& data) {
  const std::vector<SheetBinding>& catalogue = SheetCatalogue();
  std::vector<Outcome> outcomes(catalogue.size());
  ParallelFor(int(catalogue.size()), [&](int i) { outcomes[size_t(i)] = Fill(catalogue[size_t(i)], data, *this); });

  LoadResult result{.isUsable = true};
  for (size_t i = 0; i < catalogue.size(); ++i) {
    former_tables.push_back(std::move(outcomes[i].former));
    if (outcomes[i].fault.empty()) continue;
    Debug::LogError(outcomes[i].fault);
    if (result.fault.empty()) result.fault = outcomes[i].fault;
    result.isUsable &= !IsNeeded(catalogue[i]);
  }
  return result;
}

// ---- the load

Task<DataManager::LoadResult> DataManager::ReadMasterData() {
  const std::optional<MasterData> data = co_await GetMasterData();
  if (!data) co_return {.fault = "there is no sound master data"};
  TellUnread(*data);
  LoadLocalData();
  if (TutorialUtil::TutorialEnd()) homeScreenDisplayInfo->ResetInfo();
  co_return FillTables(*data);
}

Task<> DataManager::LoadOrFail(Callback<> callback) {
  const LoadResult result = co_await ReadMasterData();
  if (result.fault.empty()) {
    end_loadMasterData = true;
    if (callback) callback();
    co_return;
  }
  ErrorManager::Instance()->FatalError("00199", Util::IsProduct() ? "" : result.fault, false);
  // Players keep what they have; others get a file anew that may be mended by then.
  if (!Util::IsProduct() || !TutorialUtil::TutorialEnd()) ResourceManager::DeleteFile(Util::GetMasterDataFileName());
}

void DataManager::LoadMasterData(Callback<> _scene_callback) { StartTask(LoadOrFail(std::move(_scene_callback))); }

Task<> DataManager::LoadMasterDataAsync() { end_loadMasterData |= (co_await ReadMasterData()).isUsable; }

}  // namespace Manager
