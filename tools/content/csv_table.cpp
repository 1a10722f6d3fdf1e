#include "tools/content/csv_table.h"

#include <csv.h>

#include "core/files.h"
#include "core/text.h"

namespace Content {

bool SplitCsv(std::string_view text, std::vector<Cells>& rows) {
  struct State {
    std::vector<Cells>& rows;
    Cells row;
  } state{rows, {}};
  const auto addCell = [](void* cell, size_t size, void* to) {
    static_cast<State*>(to)->row.emplace_back(static_cast<const char*>(cell), size);
  };
  const auto endRow = [](int, void* to) {
    auto& [all, row] = *static_cast<State*>(to);
    all.push_back(std::exchange(row, {}));
  };
  csv_parser parser;
  csv_init(&parser, CSV_STRICT | CSV_STRICT_FINI);
  const bool isRead = csv_parse(&parser, text.data(), text.size(), addCell, endRow, &state) == text.size() &&
                      csv_fini(&parser, addCell, endRow, &state) == 0;
  csv_free(&parser);
  return isRead;
}

std::vector<Cells> RowsFrom(const std::string& command) {
  std::string text;
  if (FILE* const output = popen((command + " 2>/dev/null").c_str(), "r")) {
    for (int letter; (letter = std::fgetc(output)) != EOF;) text += char(letter);
    pclose(output);
  }
  std::vector<Cells> rows;
  SplitCsv(text, rows);
  return rows;
}

CsvTable CsvTable::Read(const std::filesystem::path& file) {
  const Bytes whole = Files::Read(file).value_or("");
  std::string text;
  CsvTable table{.file = file};
  size_t number = 0, quotes = 0;
  for (const std::string_view line : Strings::Split(whole, "\n")) {
    ++number;
    if (line.starts_with("# ")) continue;
    if (!line.empty() && quotes % 2 == 0) table.lines.push_back(number);
    quotes += size_t(std::ranges::count(line, '"'));
    text.append(line) += '\n';
  }
  if (!SplitCsv(text, table.rows) || table.rows.empty()) return {};
  table.columns = std::move(table.rows.front());
  table.rows.erase(table.rows.begin());
  table.lines.erase(table.lines.begin());
  for (Cells& row : table.rows) row.resize(std::max(row.size(), table.columns.size()));
  return table;
}

std::optional<size_t> CsvTable::Column(std::string_view name) const {
  const auto named = size_t(std::ranges::find(columns, name) - columns.begin());
  const size_t column = named < columns.size() ? named : size_t(Strings::ToInt(name).value_or(-1));
  return column < columns.size() ? std::optional(column) : std::nullopt;
}

std::string_view CsvTable::Cell(const Cells& row, std::string_view column) const {
  const std::optional<size_t> index = Column(column);
  return index ? std::string_view(row[*index]) : std::string_view();
}

Cells CsvTable::Words(const Cells& row, std::string_view column) const {
  Cells words;
  for (const std::string_view word : Strings::Split(Cell(row, column), " "))
    if (!word.empty()) words.emplace_back(word);
  return words;
}

}  // namespace Content
