/*
 * Turns CSV text, from a file or from a command's output, into rows of cells. Split parses with
 * libcsv and notes the line where each row begins; TableOf then trims the cells, leaves out
 * remarks and empty rows, and takes the first row left as the names of the columns. The methods of
 * CsvTable look cells up by those names.
 */
#include "tools/content/csv_table.h"

#include <csv.h>

#include "core/log.h"
#include "core/text.h"
#include "tools/content/text_file.h"

namespace Content {

namespace {

struct Row {
  size_t line;  // where it begins, from 1
  Cells cells;
};

std::vector<Row> Split(std::string_view text) {
  struct State {
    std::vector<Row> rows;
    Cells cells;
    size_t line = 0;
  } state;
  const auto addCell = [](void* cell, size_t size, void* to) {
    static_cast<State*>(to)->cells.emplace_back(static_cast<const char*>(cell), size);
  };
  const auto endRow = [](int, void* to) {
    auto& [rows, cells, line] = *static_cast<State*>(to);
    size_t breaks = 0;
    for (const std::string& cell : cells) breaks += size_t(std::ranges::count(cell, '\n'));
    rows.push_back({line - breaks, std::exchange(cells, {})});
  };
  csv_parser parser;
  csv_init(&parser, 0);
  csv_set_space_func(&parser, [](unsigned char) { return 0; });  // a quote behind a blank begins no cell
  for (const std::string_view line : Strings::Split(text, "\n")) {
    ++state.line;
    csv_parse(&parser, line.data(), line.size(), addCell, endRow, &state);
    csv_parse(&parser, "\n", 1, addCell, endRow, &state);
  }
  csv_fini(&parser, addCell, endRow, &state);
  csv_free(&parser);
  return std::move(state.rows);
}

// Full-width blanks stay: a picture may show one.
std::string WithoutBlanks(std::string_view cell) {
  constexpr std::string_view blanks = " \t\n";
  // For a cell of blanks alone the search gives npos, with which substr would throw; the cell's
  // size gives an empty string instead.
  const size_t first = std::min(cell.find_first_not_of(blanks), cell.size());
  return std::string(cell.substr(first, cell.find_last_not_of(blanks) + 1 - first));
}

std::string OutputOf(const std::string& command) {
  std::string text;
  if (FILE* const output = popen((command + " 2>/dev/null").c_str(), "r")) {
    for (int letter; (letter = std::fgetc(output)) != EOF;) text += char(letter);
    pclose(output);
  }
  return text;
}

CsvTable TableOf(std::string_view text) {
  CsvTable table;
  for (auto& [line, cells] : Split(text)) {
    std::ranges::transform(cells, cells.begin(), WithoutBlanks);
    while (!cells.empty() && cells.back().empty()) cells.pop_back();
    // The added blank lets a lone "#" count as a remark too, while "#5" stays data.
    if (cells.empty() || (cells[0] + " ").starts_with("# ")) continue;
    if (table.columns.empty()) {
      table.columns = std::move(cells);
      continue;
    }
    // Cell() doesn't check the row's length and relies on this padding.
    cells.resize(std::max(cells.size(), table.columns.size()));
    table.rows.push_back(std::move(cells));
    table.lines.push_back(line);
  }
  return table;
}

}  // namespace

// Gives the rows as Split makes them: blanks, remarks and a first row of names all stay, unlike in
// TableFrom.
std::vector<Cells> RowsFrom(const std::string& command) {
  std::vector<Cells> rows;
  for (Row& row : Split(OutputOf(command))) rows.push_back(std::move(row.cells));
  return rows;
}

CsvTable TableFrom(const std::string& command) { return TableOf(AsText(OutputOf(command))); }

CsvTable CsvTable::Read(const std::filesystem::path& file, std::string_view needed) {
  CsvTable table = TableOf(ReadText(file));
  table.file = file;
  if (table.columns.empty() || needed.empty()) return table;
  for (const std::string_view column : Strings::Split(needed, ","))
    if (!table.Column(column)) Log::Error("{}: there is no column {}", file.string(), column);
  return table;
}

std::optional<size_t> CsvTable::Column(std::string_view name) const {
  // A name wins over a number, so a column called "1" is found before the second column. Text that
  // is neither becomes -1, which as a size_t lies beyond the last column.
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
