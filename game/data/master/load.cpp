#include "core/formats/compression.h"
#include "core/parallel.h"
#include "data/account/title_info.h"
#include "data/data_manager.h"
#include "data/home/home_screen_display_info.h"
#include "data/master/catalogue.h"
#include "data/master/master_data_file.h"
#include "data/player/tutorial_util.h"
#include "resources/assets/on_thread.h"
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

// Returns the name of the file with the master data. The title reply has it; before that, it is the usual name for the
// current server.
static std::string NameOfFile() {
  const std::string& name = Store().title_info->master_name;
  return name.empty() ? Util::GetMasterDataFileName() : name;
}

void DeleteMasterDataFile() { ResourceManager::DeleteFile(NameOfFile()); }

// Reads the file from this device or the network. A damaged file counts as missing.
static Task<std::optional<MasterData>> GetMasterData() {
  const std::string name = NameOfFile();
  for (int attempt = 0; attempt < 2; ++attempt) {
    const auto file = co_await WithLoadingScreen(ResourceManager::Instance()->GetBytesAsync(name, true, false, true));
    if (!file) break;
    OrError<MasterData> data = co_await OnThread([&file] { return Open(*file); });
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

struct NewTable {
  const SheetBinding* binding;
  std::shared_ptr<void> content;  // null if the table stays as it was
  std::string fault;
};

NewTable Read(const SheetBinding& binding, const MasterData& data) {
  const auto cells = data.Master(size_t(binding.index));
  if (!cells) return {&binding, nullptr, IsNeeded(binding) ? fmt::format("there is no sheet {}", binding.index) : ""};
  const Sheet sheet(*cells, binding.index, binding.table);
  try {
    return {&binding, binding.read(sheet), ""};
  } catch (const BadCell& error) {
    return {&binding, nullptr, error.what()};
  } catch (const std::exception& error) {
    return {&binding, nullptr, fmt::format("{}: {}", sheet.Name(), error.what())};
  }
}

std::vector<const SheetBinding*> BindingsOf(DataManager& store) {
  std::vector<const SheetBinding*> bindings;
  for (const SheetBinding& binding : SheetCatalogue())
    if (binding.isThere(store)) bindings.push_back(&binding);
  return bindings;
}

// Reads the tables on several processors at once.
std::vector<NewTable> ReadTables(const std::vector<const SheetBinding*>& bindings, const MasterData& data) {
  std::vector<NewTable> tables(bindings.size());
  ParallelFor(int(tables.size()), [&](int i) { tables[size_t(i)] = Read(*bindings[size_t(i)], data); });
  return tables;
}

// Logs how many sheets no table reads. Some are published before the features that use them.
void TellUnread(const MasterData& data) {
  int unread = 0;
  for (int i = 0; i < int(data.MasterLength()); ++i)
    if (data.Master(size_t(i))->DataLength() > 0 &&
        !std::ranges::binary_search(SheetCatalogue(), i, {}, &SheetBinding::index))
      ++unread;
  if (unread > 0) Debug::LogFormat("no table reads {} of {} sheets", unread, data.MasterLength());
}

}  // namespace

// ---- the load

Task<DataManager::LoadResult> DataManager::ReadMasterData() {
  const std::optional<MasterData> data = co_await GetMasterData();
  if (!data) co_return {.fault = "there is no sound master data"};
  TellUnread(*data);
  LoadLocalData();
  if (TutorialUtil::TutorialEnd()) homeScreenDisplayInfo->ResetInfo();

  LoadResult result{.isUsable = true};
  std::vector<NewTable> tables =
      co_await OnThread([bindings = BindingsOf(*this), data = *data] { return ReadTables(bindings, data); });
  for (NewTable& table : tables) {  // all are replaced in the same frame
    if (table.content) former_tables.push_back(table.binding->replace(*this, std::move(table.content)));
    if (table.fault.empty()) continue;
    Debug::LogError(table.fault);
    if (result.fault.empty()) result.fault = table.fault;
    result.isUsable &= !IsNeeded(*table.binding);
  }
  co_return result;
}

Task<bool> DataManager::LoadMasterDataOrFail() {
  const LoadResult result = co_await ReadMasterData();
  if (result.fault.empty()) co_return end_loadMasterData = true;
  ErrorManager::Instance()->FatalError("00199", Util::IsProduct() ? "" : result.fault, false);
  // Players keep the file that they have. Developers, and players in the tutorial, download it again, since it may have
  // been mended.
  if (!Util::IsProduct() || !TutorialUtil::TutorialEnd()) DeleteMasterDataFile();
  co_return false;
}

static Task<> LoadThen(Callback<> callback) {
  if (co_await Store().LoadMasterDataOrFail()) callback();
}

void DataManager::LoadMasterData(Callback<> _scene_callback) { StartTask(LoadThen(std::move(_scene_callback))); }

Task<> DataManager::LoadMasterDataAsync() { end_loadMasterData |= (co_await ReadMasterData()).isUsable; }

}  // namespace Manager
