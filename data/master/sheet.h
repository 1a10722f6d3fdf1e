// Sheet: one sheet of the master data, read row by row. A table fills itself from it in its constructor:
//
//   RankTable::RankTable(const Sheet& sheet) {
//     for (const Row& row : sheet.Rows())
//       dict.Add(row.Int(1), {row.Int(1), row.Int(2), row.Int(3), row.Date(4, DateTime::Min)});
//   }
//   static const SheetOf<&DataManager::rank_table> sheet(1);
//
// What can't be read throws BadCell with sheet, row and column; then the load fails and says so.
#pragma once

#include <concepts>
#include <stdexcept>

#include "core/date_time.h"
#include "core/formats/master_data.h"

struct BadCell : std::runtime_error {
  explicit BadCell(const std::string& text) : std::runtime_error(text), reason(text) {}
  BadCell(const std::string& text, int row, int column, std::string_view reason)
      : std::runtime_error(text), row(row), column(column), reason(reason) {}

  int row = -1, column = -1;  // from 0; -1 when no single cell is to blame
  std::string reason;
};

class Row {
 public:
  Row(const class Sheet& sheet, int index);

  // A cell that isn't there, is empty or is no such value is an error.
  int Int(int column) const;
  float Float(int column) const;
  DateTime Date(int column) const;
  std::string_view Text(int column) const;  // may be empty, but not missing; lives as long as the load
  bool Flag(int column) const { return Int(column) != 0; }
  template <class E>
    requires std::is_enum_v<E>
  E Enum(int column) const {
    return E(Int(column));
  }

  // With a default: for a cell that isn't there or is empty.
  int Int(int column, int otherwise) const { return Has(column) ? Int(column) : otherwise; }
  float Float(int column, float otherwise) const { return Has(column) ? Float(column) : otherwise; }
  DateTime Date(int column, DateTime otherwise) const { return Has(column) ? Date(column) : otherwise; }
  std::string_view Text(int column, std::string_view otherwise) const { return Has(column) ? Text(column) : otherwise; }

  int IntLenient(int column) const;  // 0 for whatever is no number

  // Lists inside a cell, "3#5#8". An empty cell is an empty list.
  std::vector<int> Ints(int column) const;
  std::vector<int> IntsLenient(int column) const;
  std::vector<std::string> Texts(int column) const;

  bool Has(int column) const;  // there and not empty
  int Index() const { return index_; }
  [[noreturn]] void Fail(int column, std::string_view reason) const;

 private:
  const Sheet* sheet_;
  Z8MasterData::SingleRow cells_;
  int index_;
};

class Sheet {
 public:
  Sheet(Z8MasterData::CSV data, int index, std::string_view table);

  std::vector<Row> Rows() const;                       // all, in order
  std::vector<Row> EnabledRows(int column = 1) const;  // those whose flag in this column isn't 0
  Row At(int index) const { return {*this, index}; }   // for sheets whose rows have fixed meanings
  int RowCount() const { return int(data_.DataLength()); }

 private:
  friend class Row;
  Z8MasterData::CSV data_;
  int index_;
  std::string_view table_;
};

// Adds a row under its key; a key that is there already fails the load.
template <class Map, class Key, class Value>
void AddOnce(Map& map, const Key& key, Value value, const Row& row) {
  if (!map.Add(key, std::move(value))) row.Fail(0, "同じIDがあった");
}
