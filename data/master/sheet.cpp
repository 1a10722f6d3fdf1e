/*
 * Turns the text cells of a sheet into typed values. Sheet makes a Row per index, and the strict
 * readers fetch their cell through Text before converting it. A missing or unreadable cell ends in
 * Fail, which throws with the position.
 */
#include "data/master/sheet.h"

#include "core/text.h"
#include "data/data_manager.h"

using Manager::DataManager;

Sheet::Sheet(Z8MasterData::CSV data, int index, std::string_view table) : data_(data), index_(index), table_(table) {}

std::vector<Row> Sheet::Rows() const {
  std::vector<Row> rows;
  rows.reserve(RowCount());
  for (int i = 0; i < RowCount(); ++i) rows.push_back(At(i));
  return rows;
}

std::vector<Row> Sheet::EnabledRows(int column) const {
  std::vector<Row> rows = Rows();
  // Flag reads strictly, so an empty flag cell throws rather than counting as disabled.
  std::erase_if(rows, [&](const Row& row) { return !row.Flag(column); });
  return rows;
}

// Runs before the Row is built, so it can't use Fail; the BadCell keeps row and column at -1.
static Z8MasterData::SingleRow CellsOf(const std::optional<Z8MasterData::SingleRow>& cells, int row) {
  return cells ? *cells : throw BadCell(fmt::format("there is no row {}", row));
}

// The sheet must outlive the row, which keeps only a pointer to it for Fail.
Row::Row(const Sheet& sheet, int index)
    : sheet_(&sheet), cells_(CellsOf(sheet.data_.Data(index), index)), index_(index) {}

void Row::Fail(int column, std::string_view reason) const {
  throw BadCell(
      fmt::format("sheet {} {}, row {}, column {}: {}", sheet_->index_, sheet_->table_, index_, column, reason), index_,
      column, reason);
}

bool Row::Has(int column) const { return !cells_.Rows(column).value_or("").empty(); }

std::string_view Row::Text(int column) const {
  const auto cell = cells_.Rows(column);
  // Fail never returns; the value after the comma only gives the expression its type.
  return cell ? *cell : (Fail(column, "is missing"), "");
}

int Row::Int(int column) const {
  const auto value = Strings::ToInt(Text(column));
  return value ? *value : (Fail(column, "is no integer"), 0);
}

float Row::Float(int column) const {
  const auto value = Strings::ToFloat(Text(column));
  return value ? *value : (Fail(column, "is no number"), 0);
}

DateTime Row::Date(int column) const {
  const auto value = DateTime::Parse(Text(column));
  return value ? *value : (Fail(column, "is no date"), DateTime::Min);
}

int Row::IntLenient(int column) const { return Strings::ToInt(cells_.Rows(column).value_or("")).value_or(0); }

std::vector<int> Row::Ints(int column) const {
  try {
    // A BadCell from Text is no invalid_argument, so it passes the catch unchanged.
    return DataManager::DivideCSVData(Text(column));
  } catch (const std::invalid_argument& error) {
    Fail(column, error.what());
  }
}

// Unlike IntLenient, this still throws for a missing cell, because it goes through Text.
std::vector<int> Row::IntsLenient(int column) const { return DataManager::DivideCSVDataSafe(Text(column)); }
std::vector<std::string> Row::Texts(int column) const { return DataManager::DivideCSVDataString(Text(column)); }
