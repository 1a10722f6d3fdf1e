/*
 * Runs the newest built master data through the reader of each bound sheet and logs what they
 * refuse. CheckTables first looks for sheets that no binding reads, then reads the others one by
 * one; a BadCell carries row and column, from which the place in the CSV files is found.
 */
#include "tools/tables/tables.h"

#include "core/files.h"
#include "core/formats/compression.h"
#include "core/log.h"
#include "data/master/catalogue.h"
#include "tools/content/output.h"
#include "tools/content/sheets.h"

namespace Content {

// A table stays empty when its class doesn't name its sheet.
static void CheckReaders(const std::filesystem::path& sheets) {
  // Sheets from this number on may lack a reader without an error.
  constexpr size_t firstOfServer = 300;
  std::set<size_t> read;
  for (const Manager::SheetBinding& binding : Manager::SheetCatalogue()) read.insert(size_t(binding.index));
  for (const std::filesystem::path& file : FilesIn(sheets, ".csv"))
    if (const size_t sheet = SheetNumberOf(file); sheet < firstOfServer && !read.contains(sheet))
      Log::Error("{}: fills no table: a .cpp lacks its SheetOf line", file.string());
}

void CheckTables(const std::filesystem::path& output, const std::filesystem::path& sheets) {
  const std::filesystem::path masterData = NewestOf(output, "network/Tables/Z8MasterData");
  // A file that can't be read or unpacked becomes empty data, which is then logged as an error.
  const auto data =
      Z8MasterData::GetRootAsMasterData(Deflate::Unpack(Files::Read(masterData).value_or("")).value_or(""));
  if (!data) return Log::Error("{}: {}", masterData.string(), data.error());
  CheckReaders(sheets);
  for (const Manager::SheetBinding& binding : Manager::SheetCatalogue()) {
    const int index = binding.index;
    const auto sheet = data->Master(size_t(index));
    if (!sheet) continue;
    // Caught for each sheet, so one bad cell ends only its own sheet's reading.
    try {
      binding.read(Sheet(*sheet, index, binding.table));
    } catch (const BadCell& error) {
      Log::Error("{}: {}", PlaceOfCell(sheets, size_t(index), size_t(error.row), size_t(error.column)), error.reason);
    } catch (const std::exception& error) {
      Log::Error("{}: sheet {}: {}", sheets.string(), index, error.what());
    }
  }
}

}  // namespace Content
