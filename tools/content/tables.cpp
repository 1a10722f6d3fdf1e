/*
 * Unpacks the master data and runs each sheet of the catalogue that it holds through that sheet's
 * loader into a fresh store, so that a cell which the loader refuses is logged with its file and
 * position. Errors are caught sheet by sheet, and one bad sheet doesn't keep the next from being
 * tried.
 */
#include "tools/content/tables.h"

#include "core/files.h"
#include "core/formats/compression.h"
#include "core/log.h"
#include "data/master/catalogue.h"
#include "engine/world.h"
#include "tools/content/sheets.h"

namespace Content {

namespace {

void Report(const BadCell& error, const std::string& file) {
  // Cells count from 0 below the heading, a spreadsheet from 1 with it: row 0, column 0 is
  // reported as row 2, column 1.
  constexpr int headerRows = 1;
  if (error.row < 0) return Log::Error("{}: {}", file, error.what());
  Log::Error("{}: row {}, column {}: {}", file, error.row + 1 + headerRows, error.column + 1, error.reason);
}

}  // namespace

void CheckTables(const std::filesystem::path& masterData, const std::filesystem::path& sheets) {
  const auto data =
      Z8MasterData::GetRootAsMasterData(Deflate::Unpack(Files::Read(masterData).value_or("")).value_or(""));
  if (!data) return Log::Error("{}: {}", masterData.string(), data.error());
  const World world;
  auto& store = Object::Create("Store").Add<Manager::DataManager>();
  for (const auto& [index, table, load] : Manager::SheetCatalogue()) {
    const auto sheet = data->Master(size_t(index));
    if (!sheet) continue;
    try {
      load(Sheet(*sheet, index, table), store);
    } catch (const BadCell& error) {
      Report(error, FileOfSheet(sheets, size_t(index)));
    } catch (const std::exception& error) {
      Log::Error("{}: {}", FileOfSheet(sheets, size_t(index)), error.what());
    }
  }
}

}  // namespace Content
