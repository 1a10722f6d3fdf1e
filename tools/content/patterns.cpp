/*
 * Replaces the patterns of a row one after another until no braces are left, which turns one row
 * into many. Expand keeps a growing list of unfinished rows and has ExpandFirst resolve the first
 * pattern of each. That tries a range or alternatives first, then a column of a sheet. Sheets are
 * read when first asked for and kept in `sheets_`. A single bad pattern fails the whole row.
 */
#include "tools/content/patterns.h"

#include <fmt/core.h>

#include "core/text.h"
#include "tools/content/sheets.h"

namespace Content {

namespace {

// The text between the first braces that begins with `start`.
std::optional<std::string> FindPattern(const Cells& row, std::string_view start = "") {
  for (const std::string& cell : row) {
    // If there is no opening brace, `close` is npos as well, so one test is enough. A brace that
    // is never closed is plain text.
    const size_t open = cell.find(fmt::format("{{{}", start)), close = cell.find('}', open);
    if (close != cell.npos) return cell.substr(open + 1, close - open - 1);
  }
  return std::nullopt;
}

// Braces in a value become full-width ones, or they would be taken for patterns.
void Fill(Cells& row, std::string_view pattern, std::string_view value) {
  const std::string plain = Strings::Replace(Strings::Replace(value, "{", "｛"), "}", "｝");
  for (std::string& cell : row) cell = Strings::Replace(cell, fmt::format("{{{}}}", pattern), plain);
}

// Returns nothing for what is neither a range nor alternatives, also for a range that runs
// backwards or is too long. ExpandFirst then ends up with an error for these.
std::vector<std::string> Choices(const std::string& pattern) {
  constexpr int most = 10'000;
  std::vector<std::string> values;
  if (const auto ends = Strings::Split(pattern, ".."); ends.size() == 2) {
    const std::optional<int> first = Strings::ToInt(ends[0]), last = Strings::ToInt(ends[1]);
    // Subtracts in 64 bits, as the distance of two ints may not fit into an int.
    if (!first || !last || int64_t(*last) - *first > most) return {};
    const size_t digits = ends[0].size();  // {01..21} keeps its zeros
    for (int i = *first; i <= *last; ++i) values.push_back(fmt::format("{:0{}}", i, digits));
  } else if (pattern.contains('|')) {
    for (const std::string_view value : Strings::Split(pattern, "|")) values.emplace_back(value);
  }
  return values;
}

}  // namespace

const CsvTable& Patterns::Sheet(int index) {
  // The empty table is entered before reading, so a sheet without files isn't searched for again.
  // References to it stay valid while the map grows.
  const auto [sheet, isNew] = sheets_.try_emplace(index);
  if (!isNew) return sheet->second;
  for (const std::filesystem::path& file : FilesOfSheet(folder_, size_t(index))) {
    CsvTable part = CsvTable::Read(file);
    if (sheet->second.columns.empty()) sheet->second.columns = part.columns;
    // Parts of a sheet whose columns differ from the first are left out, since cells are found by
    // their position.
    if (part.columns == sheet->second.columns) std::ranges::move(part.rows, std::back_inserter(sheet->second.rows));
  }
  return sheet->second;
}

// Fills all patterns of this sheet from the same row at once, so {7.a} and {7.b} belong together
// instead of giving each combination.
OrError<std::vector<Cells>> Patterns::ExpandSheet(const Cells& row, int index) {
  const CsvTable& sheet = Sheet(index);
  // The dot keeps sheet 7 from taking the patterns of sheet 70.
  const std::string start = fmt::format("{}.", index);
  std::vector<Cells> rows;
  for (const Cells& cells : sheet.rows) {
    Cells filled = row;
    bool hasName = true;
    while (const std::optional<std::string> pattern = FindPattern(filled, start)) {
      const std::optional<size_t> column = sheet.Column(pattern->substr(start.size()));
      if (!column) return std::unexpected(fmt::format("{{{}}}: the sheet has no such column", *pattern));
      // Has to come before Fill, which removes the pattern from the first cell, the name.
      hasName &= !cells[*column].empty() || !filled[0].contains(fmt::format("{{{}}}", *pattern));
      Fill(filled, *pattern, cells[*column]);
    }
    if (hasName) rows.push_back(std::move(filled));
  }
  return rows;
}

OrError<std::vector<Cells>> Patterns::ExpandFirst(const Cells& row, const std::string& pattern, int& choices) {
  std::vector<Cells> rows;
  const std::string reference = ++choices == 1 ? "#" : fmt::format("#{}", choices);
  // Replaces the pattern once per cell. So "a{1..2}" and "b{1..2}" in two cells count together and
  // give two rows, but "{1..2}{1..2}" in one cell gives four.
  for (const std::string& value : Choices(pattern)) {
    for (std::string& cell : rows.emplace_back(row))
      if (const size_t at = cell.find('{' + pattern + '}'); at != cell.npos)
        cell.replace(at, pattern.size() + 2, value);
    Fill(rows.back(), reference, value);
  }
  if (!rows.empty()) return rows;
  // It was no choice after all, so columns of sheets don't shift the numbers of {#2} and the like.
  --choices;
  const auto parts = Strings::Split(pattern, ".");
  const std::optional<int> sheet = Strings::ToInt(parts[0]);
  // "07" must not pass: ExpandSheet looks for "7.", would leave the row as it was, and Expand
  // would never finish.
  if (sheet && parts.size() == 2 && parts[0] == std::to_string(*sheet)) return ExpandSheet(row, *sheet);
  return std::unexpected(fmt::format("{{{}}} is no pattern: write {{1..3}}, {{a|b}} or {{SHEET.COLUMN}}", pattern));
}

OrError<std::vector<Cells>> Patterns::Expand(const Cells& row) {
  std::vector<Cells> done;
  std::vector<std::pair<Cells, int>> open{{row, 0}};  // with the number of choices that were made for it
  // Goes by index because the loop itself appends to `open`, which may move its elements; for the
  // same reason the row is moved out first.
  for (size_t i = 0; i < open.size(); ++i) {
    auto [cells, choices] = std::move(open[i]);
    const std::optional<std::string> pattern = FindPattern(cells);
    if (!pattern) {
      done.push_back(std::move(cells));
      continue;
    }
    OrError<std::vector<Cells>> rows = ExpandFirst(cells, *pattern, choices);
    if (!rows) return rows;
    for (Cells& each : *rows) open.emplace_back(std::move(each), choices);
  }
  return done;
}

}  // namespace Content
