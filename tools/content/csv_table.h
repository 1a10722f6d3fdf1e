// A CSV file whose first row names the columns.
#pragma once

#include <filesystem>

namespace Content {

using Cells = std::vector<std::string>;

bool SplitCsv(std::string_view text, std::vector<Cells>& rows);  // false when a quote stands where none may
std::vector<Cells> RowsFrom(const std::string& command);         // what it prints as CSV; nothing if it fails

struct CsvTable {
  Cells columns;
  std::vector<Cells> rows;     // each as long as `columns`: missing cells are empty
  std::vector<size_t> lines;   // where each row begins, as editors count
  std::filesystem::path file;  // the file that it was read from

  // Lines that begin with "# " are remarks. An unreadable file gives an empty table, and logs nothing.
  static CsvTable Read(const std::filesystem::path& file);

  std::optional<size_t> Column(std::string_view name) const;               // by its name, or its number from 0
  std::string_view Cell(const Cells& row, std::string_view column) const;  // empty without such a column
  Cells Words(const Cells& row, std::string_view column) const;            // of that cell, between blanks
};

}  // namespace Content
