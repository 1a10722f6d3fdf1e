// A CSV file whose first row names the columns. "# " begins a remark. Blanks around cells, empty rows, nameless columns
// at the end and a byte order mark mean nothing, since spreadsheet programs leave such. content/generate/tables.py
// reads tables by the same rules, and tells what is wrong with one.
#pragma once

#include <filesystem>

namespace Content {

using Cells = std::vector<std::string>;

struct CsvTable {
  Cells columns;
  std::vector<Cells> rows;     // each at least as long as `columns`: missing cells are empty
  std::vector<size_t> lines;   // where each row begins, as editors count
  std::filesystem::path file;  // the file that it was read from

  // Logs each of the needed columns, such as "key,called", that it lacks. An unreadable file gives an empty table, and
  // logs nothing.
  static CsvTable Read(const std::filesystem::path& file, std::string_view needed = "");

  std::optional<size_t> Column(std::string_view name) const;               // by its name, or its number from 0
  std::string_view Cell(const Cells& row, std::string_view column) const;  // empty without such a column
  Cells Words(const Cells& row, std::string_view column) const;            // of that cell, between blanks
};

// What a command prints as CSV; nothing if it fails.
std::vector<Cells> RowsFrom(const std::string& command);
CsvTable TableFrom(const std::string& command);

}  // namespace Content
