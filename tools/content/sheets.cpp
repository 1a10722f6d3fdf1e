/*
 * Reads a folder of CSV files into sheets, numbered by the start of the file names, and finds the
 * way back from a cell to its place in a file. ReadSheetFiles passes the files through one Reader,
 * which logs and counts faults instead of stopping, so that a single run shows them all; a single
 * fault withholds the sheets. ReadSheets then joins the files of a sheet. PlaceOfCell relies on
 * the same order of files to undo that joining.
 */
#include "tools/content/sheets.h"

#include <charconv>

#include "core/contains.h"
#include "core/log.h"
#include "tools/content/csv_table.h"
#include "tools/content/text_file.h"
#include "tools/content/written.h"

namespace Content {

namespace {

class Reader {
 public:
  SheetFile Read(const std::filesystem::path& file) {
    CsvTable table = CsvTable::Read(file);
    // The checks below need a first column, so a file without one ends here as an empty SheetFile.
    if (table.columns.empty()) {
      Fault(file, 1, "the first row names the columns, and there is none");
      return {};
    }
    const size_t columns = table.columns.size();
    // Too many cells are a fault, but a row may have fewer than there are columns. Whoever reads a
    // cell by its column must check the row's size first.
    for (size_t row = 0; row < table.rows.size(); ++row)
      if (table.rows[row].size() > columns)
        Fault(file, table.lines[row], fmt::format("{} cells under {} column names", table.rows[row].size(), columns));
    // Must come before the next statement, which moves the rows out of the table.
    if (table.columns[0] == "row") CheckRowNumbers(table);
    const SheetFile sheet{file, std::move(table.columns), std::move(table.rows), std::move(table.lines)};
    CheckAmounts(sheet);
    return sheet;
  }

  void Fault(const std::filesystem::path& file, size_t line, std::string_view what) {
    Fault(fmt::format("{}: line {}", file.string(), line), what);
  }
  int Faults() const { return faults_; }

 private:
  void Fault(const std::string& place, std::string_view what) {
    ++faults_;
    Log::Error("{}: {}", place, what);
  }

  // What is paid or given is never less than nothing.
  void CheckAmounts(const SheetFile& sheet) {
    constexpr std::string_view amounts[] = {"price", "cost", "count"};  // and "tp_cost", "cost_count"
    for (size_t column = 0; column < sheet.columns.size(); ++column) {
      const std::string& name = sheet.columns[column];
      // Looks at the part after the last underscore: "tp_cost" is checked as "cost", while
      // "cost_type" isn't checked. Without an underscore rfind gives npos, and npos + 1 is 0, so
      // the whole name is compared.
      if (!Contains(amounts, name.substr(name.rfind('_') + 1))) continue;
      for (size_t row = 0; row < sheet.rows.size(); ++row)
        if (const Cells& cells = sheet.rows[row]; column < cells.size() && cells[column].starts_with('-'))
          Fault(sheet.PlaceOf(row, column), fmt::format("{} is {}", name, cells[column]));
    }
  }

  // The game reads constants by their place, so a row that is put in between would shift all that follow.
  void CheckRowNumbers(const CsvTable& table) {
    // Numbers start at 0 in a file. It stops at the first wrong one, as a single gap would make
    // the rows after it wrong too.
    for (size_t row = 0; row < table.rows.size(); ++row)
      if (table.rows[row][0] != std::to_string(row))
        return Fault(table.file, table.lines[row], fmt::format("is number {}, not {}", row, table.rows[row][0]));
  }

  int faults_ = 0;
};

// Sheet numbers are 0 to 999; 1000 itself means that a name has no usable number.
constexpr size_t mostSheets = 1000;

}  // namespace

bool IsGenerated(const std::filesystem::path& file) { return file.filename().string().contains(".gen."); }

size_t SheetNumberOf(const std::filesystem::path& file) {
  const std::string name = file.filename();
  // from_chars leaves the index alone if there are no digits or too many to hold, so it stays
  // 1000. "013_mana_shop.csv" gives 13, and 1200 is cut to 1000.
  size_t index = mostSheets;
  std::from_chars(name.data(), name.data() + name.size(), index);
  return std::min(index, mostSheets);
}

std::vector<std::filesystem::path> FilesIn(const std::filesystem::path& folder, std::string_view ending) {
  std::vector<std::filesystem::path> files;
  // A folder that can't be opened gives an empty list, not an exception.
  std::error_code missing;
  for (const auto& entry : std::filesystem::directory_iterator(folder, missing))
    if (entry.path().extension() == ending && !IsHidden(entry.path())) files.push_back(entry.path());
  // Directories are listed in no fixed order, and the order of a sheet's rows depends on this one.
  std::ranges::sort(files);
  return files;
}

std::vector<std::filesystem::path> FilesOfSheet(const std::filesystem::path& folder, size_t index) {
  std::vector<std::filesystem::path> files = FilesIn(folder, ".csv");
  std::erase_if(files, [index](const std::filesystem::path& file) { return SheetNumberOf(file) != index; });
  return files;
}

OrError<SheetFiles> ReadSheetFiles(const std::filesystem::path& folder) {
  Reader reader;
  SheetFiles sheets;
  for (const std::filesystem::path& file : FilesIn(folder, ".csv")) {
    const size_t index = SheetNumberOf(file);
    if (index == mostSheets) {
      reader.Fault(file, 0, "the name must begin with the sheet's number");
      continue;
    }
    std::vector<SheetFile>& parts = sheets[index];
    parts.push_back(reader.Read(file));
    // The sheet's first file sets the columns for the others; it is compared with itself here and
    // passes.
    if (parts.back().columns != parts[0].columns)
      reader.Fault(file, 1, fmt::format("its columns differ from those of {}", parts[0].path.filename().string()));
  }
  if (reader.Faults() > 0) return std::unexpected(fmt::format("{} faults in the sheets", reader.Faults()));
  return sheets;
}

OrError<std::vector<Z8MasterData::Sheet>> ReadSheets(const std::filesystem::path& folder) {
  const OrError<SheetFiles> files = ReadSheetFiles(folder);
  if (!files) return std::unexpected(files.error());
  std::vector<Z8MasterData::Sheet> sheets;
  for (const auto& [index, parts] : *files) {
    // The map goes through the numbers upwards, so resize adds sheets and cuts none off. Numbers
    // without a file become empty sheets: with files for 0 and 3 there are four, and 1 and 2 are
    // empty.
    sheets.resize(index + 1);
    for (const SheetFile& part : parts) sheets[index].insert(sheets[index].end(), part.rows.begin(), part.rows.end());
  }
  return sheets;
}

// The row must exist even when PlaceWritten finds a place, since the argument of value_or, with
// lines[row], is evaluated in any case.
std::string SheetFile::PlaceOf(size_t row, size_t column) const {
  return PlaceWritten(path, row, column)
      .value_or(fmt::format("{}: line {}, column {}", path.string(), lines[row], column + 1));
}

std::string PlaceOfCell(const std::filesystem::path& folder, size_t index, size_t row, size_t column) {
  for (const std::filesystem::path& file : FilesOfSheet(folder, index)) {
    const SheetFile part = Reader().Read(file);
    if (row < part.rows.size()) return part.PlaceOf(row, column);
    // Takes off the rows of the files passed: with files of 10 and 5 rows, row 12 is row 2 of the
    // second.
    row -= part.rows.size();
  }
  return fmt::format("{}: sheet {} has too few rows", folder.string(), index);
}

}  // namespace Content
