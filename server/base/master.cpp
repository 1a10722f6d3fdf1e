#include "server/base/master.h"

#include "core/files.h"
#include "core/formats/asset_list.h"
#include "core/formats/compression.h"
#include "data/master/catalogue.h"
#include "server/base/calendar.h"

namespace Server {

static Bytes Unpacked(const Bytes& file) { return Deflate::Unpack(file).value_or(""); }

void Master::Refresh(TimeSpan calendarShift) {
  Bytes list = Files::Read(folder_ + "/Tables/Z8FileAssetList.z8dedo").value_or("");
  if (list == assetList_ && calendarShift == shift_) return;
  assetList_ = std::move(list);
  shift_ = calendarShift;
  filesVersion_ = version_ = 0;
  for (const AssetInfo& info : ReadAssetList(Unpacked(assetList_)).value_or(std::vector<AssetInfo>())) {
    filesVersion_ = std::max(filesVersion_, info.ver);
    if (info.filename == "Z8MasterData") version_ = info.ver;
  }
  tables_.clear();
  data_.reset();
  file_ = Files::Read(folder_ + "/Tables/Z8MasterData").value_or("");
  if (shift_ != TimeSpan()) {
    file_ = Calendar::Move(file_, shift_).value_or("");
    version_ = version_ * 20'000 + shift_.Days();  // clients only ask whether it is the one that they have
  }
  auto data = Z8MasterData::GetRootAsMasterData(Unpacked(file_));
  if (data) data_ = std::move(*data);
}

int Master::IndexInCatalogue(std::string_view table) {
  const auto& catalogue = Manager::SheetCatalogue();
  const auto binding = std::ranges::find(catalogue, table, &Manager::SheetBinding::table);
  return binding != catalogue.end() ? binding->index : throw std::logic_error(fmt::format("no sheet fills {}", table));
}

std::shared_ptr<const void>& Master::TableOf(const std::type_info& type) { return tables_[type]; }

void Master::ReadSheet(int index, std::string_view table, const std::function<void(const Sheet&)>& read) {
  if (const auto cells = data_ ? data_->Master(size_t(index)) : std::nullopt) read(Sheet(*cells, index, table));
}

std::vector<int> Master::EnabledIds(int index) {
  std::vector<int> ids;
  ReadSheet(index, "", [&](const Sheet& sheet) {
    for (const Row& row : sheet.EnabledRows()) ids.push_back(row[0]);
  });
  return ids;
}

}  // namespace Server
