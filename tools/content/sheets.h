// Master data from a folder of CSV files.
//
// A file's name begins with its sheet's number, "013_mana_shop.csv", and its first row names the columns. A sheet may
// have several files with the same columns; their rows follow each other in the order of their names.
#pragma once

#include <filesystem>
#include <map>

#include "core/formats/master_data.h"

namespace Content {

struct SheetFile {
  std::filesystem::path path;
  Z8MasterData::Row columns;
  Z8MasterData::Sheet rows;
  std::vector<size_t> lines;  // where each row begins

  // For messages: the file, the line and the column, counted from 1, or where people wrote a generated cell.
  std::string PlaceOf(size_t row, size_t column) const;
};
using SheetFiles = std::map<size_t, std::vector<SheetFile>>;  // by the sheet's number

inline constexpr int never = 2098;  // the year in which standing draws and shops end

// Each fault is logged with its file and line; then there are no sheets.
OrError<SheetFiles> ReadSheetFiles(const std::filesystem::path& folder);
OrError<std::vector<Z8MasterData::Sheet>> ReadSheets(const std::filesystem::path& folder);

bool IsGenerated(const std::filesystem::path& file);      // by a module of content/generate
size_t SheetNumberOf(const std::filesystem::path& file);  // from its name; a number that no sheet has if there is none
std::vector<std::filesystem::path> FilesIn(const std::filesystem::path& folder, std::string_view ending);  // sorted
std::vector<std::filesystem::path> FilesOfSheet(const std::filesystem::path& folder, size_t index);
// Like SheetFile::PlaceOf, for a sheet's number and a row counted over all of its files.
std::string PlaceOfCell(const std::filesystem::path& folder, size_t index, size_t row, size_t column);

}  // namespace Content
