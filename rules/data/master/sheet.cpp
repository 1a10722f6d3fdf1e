/*
 * Walks over the rows of a sheet and turns their cells into typed values. Row hands out a Cell
 * with its position, mode and text, and a missing cell causes no error until it is read; the mode
 * then decides between a default and BadCell. Rows and cells point to their Sheet, so it must
 * outlive them.
 */
#include "data/master/sheet.h"

#include "core/text.h"
#include "data/master/divided.h"
#include "util/debug.h"

BadCell::BadCell(const Sheet& sheet, int row, int column, std::string_view reason)
    : runtime_error(fmt::format("{}, row {}, column {}: {}", sheet.Name(), row, column, reason)),
      row(row),
      column(column),
      reason(reason) {}

std::string Sheet::Name() const { return fmt::format("sheet {} {}", index_, table_); }

int Sheet::RowRange::NextFrom(int index) const {
  while (flagColumn_ && index < sheet_.RowCount() && !IsEnabled(index)) ++index;
  return index;
}

bool Sheet::RowRange::IsEnabled(int index) const {
  const Cell flag = sheet_.At(index, *flagColumn_);
  // Without a reading the flag is read strictly, so a row that lacks this cell fails instead of
  // being skipped. Optional and Lenient read it as 0.
  return int(reading_ ? (flag.*reading_)() : flag) != 0;
}

Row::Row(const Sheet& sheet, int index, bool isLenient)
    : sheet_(&sheet), index_(index), isLenient_(isLenient), cells_(sheet.data_.Data(size_t(index))) {}

Cell Row::operator[](int column) const {
  const Cell cell(*sheet_, index_, column, cells_ ? cells_->Rows(size_t(column)) : std::nullopt);
  return isLenient_ ? cell.Lenient() : cell;
}

Cell Cell::With(Mode mode) const {
  Cell cell = *this;
  cell.mode_ = mode;
  return cell;
}

Cell Cell::NotEmpty() const {
  if (IsEmpty()) Fail("is empty");
  return *this;
}

std::optional<int> Cell::TryInt() const { return Strings::ToInt(text_.value_or("")); }

void Cell::Fail(std::string_view reason) const { throw BadCell(*sheet_, row_, column_, reason); }

// Needs text_ to be set. The callers ensure it: for a missing cell they have already returned a
// default, or Text has thrown.
void Cell::FailAs(std::string_view wanted) const { Fail(fmt::format("\"{}\" is no {}", *text_, wanted)); }

std::string_view Cell::Text() const {
  if (!text_ && mode_ == Mode::Strict) Fail("is missing");
  return text_.value_or("");
}

int Cell::Int() const {
  if (mode_ != Mode::Strict && IsEmpty()) return 0;
  if (const auto value = Strings::ToInt(Text())) return *value;
  if (mode_ != Mode::Lenient) FailAs("integer");
  // Reached only in lenient mode, by text such as "abc". Empty cells have returned 0 above without
  // a log entry.
  Debug::LogErrorFormat("CSVのデータがint型に変換できませんでした。{}", Text());
  return 0;
}

float Cell::Float() const {
  if (mode_ != Mode::Strict && IsEmpty()) return 0;
  if (const auto value = Strings::ToFloat(Text())) return *value;
  FailAs("number");
}

DateTime Cell::Date() const {
  if (mode_ != Mode::Strict && IsEmpty()) return DateTime::Min;
  if (const auto value = DateTime::Parse(Text())) return *value;
  FailAs("date");
}

std::vector<int> Cell::Ints() const {
  if (mode_ == Mode::Lenient) return Manager::DivideCSVDataSafe(Text());
  try {
    return Manager::DivideCSVData(Text());
  } catch (const std::invalid_argument& error) {
    // Turns the error into a BadCell, which adds the sheet, row and column.
    Fail(error.what());
  }
}

std::vector<Cell> Cell::Parts() const {
  std::vector<Cell> parts;
  if (Text().empty()) return parts;
  // Each part starts as a copy of this cell, so it keeps the mode, and an error in it names the
  // position of the whole cell.
  for (const std::string_view text : Strings::Split(Text(), "#")) parts.emplace_back(*this).text_ = text;
  return parts;
}

std::vector<std::string> Cell::Texts() const { return Manager::DivideCSVDataString(Text()); }
