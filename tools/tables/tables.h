// Reads built master data with the game's own tables: one bad cell would keep the game from starting.
#pragma once

#include <filesystem>

namespace Content {

// Logs each fault with the CSV file, its row and its column, counted from 1 as spreadsheets do.
void CheckTables(const std::filesystem::path& output, const std::filesystem::path& sheets);

}  // namespace Content
