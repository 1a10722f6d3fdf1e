// Master data from a folder of CSV files.
#pragma once

#include <filesystem>

#include "core/formats/master_data.h"

namespace Content {

// Files are named by the sheet's number, "013_mana_shop.csv"; their first row names the columns. Each fault is logged
// with its file and row; then there are no sheets.
OrError<std::vector<Z8MasterData::Sheet>> ReadSheets(const std::filesystem::path& folder);

std::string FileOfSheet(const std::filesystem::path& folder, size_t index);

}  // namespace Content
