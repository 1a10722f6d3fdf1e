/*
 * Keeps the master data that clients download and the tables that the server reads in step, and
 * counts the versions of the files. Refresh loads the content folder, shifts the dates, hands the
 * file list to Give and drops the old tables, which are then built again when first asked for.
 * Release and RenewAll go through Give too, so the stored list and both version numbers change
 * together. KeepVersions has to come before the Refresh that should count on from the kept list.
 */
#include "server/base/master.h"

#include "core/files.h"
#include "core/formats/compression.h"
#include "data/master/catalogue.h"
#include "server/base/calendar.h"

namespace Server {

constexpr std::string_view masterData = "Z8MasterData";

static Bytes Unpacked(const Bytes& file) { return Deflate::Unpack(file).value_or(""); }

void Master::KeepVersions(std::string file) {
  givenFile_ = std::move(file);
  given_ = ReadCountedFiles(Files::Read(givenFile_).value_or(""));
  builtList_.clear();  // its files are counted anew
}

void Master::Refresh(TimeSpan calendarShift, const std::map<int, TimeSpan>& delays) {
  Bytes list = Files::Read(folder_ + "/Tables/Z8FileAssetList.z8dedo").value_or("");
  // A change of the delays alone doesn't lead to another read.
  if (list == builtList_ && calendarShift == shift_) return;
  CountedFiles files = ReadCountedFiles(list);
  if (files.empty() && !given_.empty()) return;  // the folder is being deleted, or built anew
  Bytes file = Files::Read(folder_ + "/Tables/Z8MasterData").value_or("");
  if (calendarShift != TimeSpan()) file = Calendar::Move(file, calendarShift, delays).value_or("");
  // Without a kept file, a rebuilt list serves as its own predecessor. If just the shift has
  // changed, given_ stays, so the new master data is compared with what clients have.
  if (givenFile_.empty() && list != builtList_) given_ = files;
  // The fingerprint is that of the shifted file, so a new shift counts as new content.
  for (CountedFile& info : files)
    if (info.filename == masterData) info.content = Fingerprint(file);
  Give(std::move(files), given_);

  // Set only after Give, which throws if it can't write its file; the next Refresh then tries
  // again.
  builtList_ = std::move(list);
  shift_ = calendarShift;
  file_ = std::move(file);
  tables_.clear();
  data_.reset();
  // If the data can't be read, data_ stays empty and the tables come out empty.
  auto data = Z8MasterData::GetRootAsMasterData(Unpacked(file_));
  if (data) data_ = std::move(*data);
}

// `former` may refer to given_ itself, so given_ is replaced only at the end, after the versions
// have been counted.
void Master::Give(CountedFiles files, const CountedFiles& former, int above) {
  CountVersions(files, former, above);
  if (!givenFile_.empty())
    if (const auto written = Files::Write(givenFile_, WriteCountedFiles(files)); !written)
      throw std::runtime_error(written.error());
  // With files at versions 3 and 7 and the master data at 5, filesVersion_ becomes 7 and version_
  // 5.
  filesVersion_ = version_ = 0;
  for (const CountedFile& info : files) {
    filesVersion_ = std::max(filesVersion_, info.ver);
    if (info.filename == masterData) version_ = info.ver;
  }
  given_ = std::move(files);
}

Bytes Master::FileList() const { return Deflate::Pack(WriteAssetList({given_.begin(), given_.end()})); }

void Master::Release() {
  CountedFiles files = given_;
  // Another content value makes the file look changed to CountVersions, though its bytes are the
  // same.
  for (CountedFile& info : files)
    if (info.filename == masterData) ++info.content;
  Give(std::move(files), given_);
}

// With no former list to compare with, no file counts as unchanged.
void Master::RenewAll(int above) { Give(given_, {}, above); }

// A table without a sheet is a mistake in the program and not in a request, hence logic_error
// instead of a Refusal.
int Master::IndexInCatalogue(std::string_view table) {
  const auto& catalogue = Manager::SheetCatalogue();
  const auto binding = std::ranges::find(catalogue, table, &Manager::SheetBinding::table);
  return binding != catalogue.end() ? binding->index : throw std::logic_error(fmt::format("no sheet fills {}", table));
}

// The first request for a type inserts a null pointer, which Table then fills through this
// reference. Later insertions into the map leave the reference valid.
std::shared_ptr<const void>& Master::TableOf(const std::type_info& type) { return tables_[type]; }

// `read` isn't called if there is no data or no such sheet; Table then makes an empty table, and
// EnabledIds returns an empty list.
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
