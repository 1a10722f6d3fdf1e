// Sheet: one sheet of the master data, read row by row. A table fills itself from it in its constructor:
//
//   static const SheetOf<&MasterTables::item_table> sheet(4);
//
//   ItemTable::ItemTable(const Sheet& sheet) {
//     for (const Row& row : sheet.EnabledRows())
//       AddOnce(dict, row[0], {.id = row[0], .name = row[2], .start = row[7].Optional(), .max_num = row[9].Or(9999)});
//   }
//
// A cell that can't be read throws BadCell with sheet, row and column; then the load fails with that message.
#pragma once

#include <concepts>
#include <stdexcept>

#include "core/date_time.h"
#include "core/formats/master_data.h"
#include "core/ordered_map.h"

struct BadCell : std::runtime_error {
  BadCell(const class Sheet& sheet, int row, int column, std::string_view reason);

  int row, column;  // from 0
  std::string reason;
};

template <class T>
concept CellItem = std::same_as<T, int> || std::same_as<T, std::string> || std::is_enum_v<T>;
template <class T>
concept CellList = std::same_as<T, std::vector<typename T::value_type>> && CellItem<typename T::value_type>;
template <class T>
concept CellValue = CellItem<T> || CellList<T> || std::same_as<T, float> || std::same_as<T, bool> ||
                    std::same_as<T, DateTime> || std::same_as<T, std::string_view>;

// A cell converts to the type that takes it: a number, an enumeration, a date, a text, a flag (true for 1), or a list
// of numbers, enumerations or texts, "3#5#8". Only texts and lists may be empty, and only optional cells may be
// missing.
class Cell {
 public:
  Cell(const Sheet& sheet, int row, int column, std::optional<std::string_view> text)
      : sheet_(&sheet), row_(row), column_(column), text_(text) {}

  Cell Optional() const { return With(Mode::Optional); }  // an empty or missing cell reads as 0, "" or DateTime::Min
  template <CellValue T>
  T Or(T otherwise) const {
    return IsEmpty() ? otherwise : As<T>();
  }
  // Like Optional if the row is too short to have the cell. A cell that is there is read as usual.
  Cell IfPresent() const { return text_ ? *this : Optional(); }
  Cell NotEmpty() const;  // fails for an empty list or text
  std::optional<int> IfFilled() const { return IsEmpty() ? std::nullopt : std::optional(Int()); }
  std::optional<int> TryInt() const;                  // returns nothing if the cell isn't a number
  Cell Strict() const { return With(Mode::Strict); }  // undoes Lenient for one cell of a lenient row
  // Like Optional; also reads texts that aren't integers as 0, and logs them.
  Cell Lenient() const { return With(Mode::Lenient); }

  // Reads a list of any CellValue, each part like a cell of its own.
  template <CellValue T>
  std::vector<T> Each() const {
    std::vector<T> values;
    for (const Cell& part : Parts()) values.push_back(part.As<T>());
    return values;
  }

  bool IsEmpty() const { return !text_ || text_->empty(); }
  [[noreturn]] void Fail(std::string_view reason) const;

  template <CellValue T>
  T As() const;
  template <CellValue T>
  operator T() const {
    return As<T>();
  }

 private:
  enum class Mode : uint8_t { Strict, Optional, Lenient };
  Cell With(Mode mode) const;
  [[noreturn]] void FailAs(std::string_view wanted) const;
  std::string_view Text() const;
  int Int() const;
  float Float() const;
  DateTime Date() const;
  std::vector<Cell> Parts() const;
  std::vector<int> Ints() const;
  std::vector<std::string> Texts() const;

  const Sheet* sheet_;
  int row_, column_;
  Mode mode_ = Mode::Strict;
  std::optional<std::string_view> text_;
};

class Row {
 public:
  Row(const Sheet& sheet, int index, bool isLenient = false);
  Cell operator[](int column) const;

 private:
  const Sheet* sheet_;
  int index_;
  bool isLenient_;
  std::optional<Z8MasterData::SingleRow> cells_;  // unset beyond the last row
};

class Sheet {
 public:
  Sheet(Z8MasterData::CSV data, int index, std::string_view table) : data_(data), index_(index), table_(table) {}

  class RowRange;
  RowRange Rows() const;  // all rows, in order
  // The rows whose number in this column isn't 0. `reading` tells how to read that cell: strictly, or as
  // &Cell::Optional.
  using Reading = Cell (Cell::*)() const;
  RowRange EnabledRows(int column = 1, Reading reading = nullptr) const;
  // With a flagColumn, the rows that EnabledRows returns for it; otherwise all rows. Their cells are read as Lenient.
  RowRange LenientRows(std::optional<int> flagColumn) const;

  int RowCount() const { return int(data_.DataLength()); }
  // For sheets in which each row has its own meaning.
  Cell At(int row, int column) const { return Row(*this, row)[column]; }
  std::string Name() const;

 private:
  friend class Row;
  Z8MasterData::CSV data_;
  int index_;
  std::string_view table_;
};

class Sheet::RowRange {
 public:
  RowRange(const Sheet& sheet, std::optional<int> flagColumn, Reading reading)
      : sheet_(sheet), flagColumn_(flagColumn), reading_(reading) {}

  class Iterator {
   public:
    Iterator(const RowRange& range, int index) : range_(range), index_(range.NextFrom(index)) {}
    Row operator*() const { return {range_.sheet_, index_, range_.reading_ == &Cell::Lenient}; }
    void operator++() { index_ = range_.NextFrom(index_ + 1); }
    bool operator==(std::default_sentinel_t) const { return index_ >= range_.sheet_.RowCount(); }

   private:
    const RowRange& range_;
    int index_;
  };
  Iterator begin() const { return {*this, 0}; }
  std::default_sentinel_t end() const { return {}; }

 private:
  int NextFrom(int index) const;
  bool IsEnabled(int index) const;

  const Sheet& sheet_;
  std::optional<int> flagColumn_;
  Reading reading_;
};

inline Sheet::RowRange Sheet::Rows() const { return {*this, {}, nullptr}; }
inline Sheet::RowRange Sheet::EnabledRows(int column, Reading reading) const { return {*this, column, reading}; }
inline Sheet::RowRange Sheet::LenientRows(std::optional<int> flagColumn) const {
  return {*this, flagColumn, &Cell::Lenient};
}

// Adds a row under its key. A repeated key makes the load fail.
template <class K, class V>
void AddOnce(OrderedMap<K, V>& map, const Cell& key, std::type_identity_t<V> value) {
  if (!map.Add(key.As<K>(), std::move(value))) key.Fail("同じIDがあった");
}

template <CellValue T>
T Cell::As() const {
  if constexpr (std::is_enum_v<T>) {
    return T(Int());
  } else if constexpr (std::same_as<T, int>) {
    return Int();
  } else if constexpr (std::same_as<T, bool>) {
    return Int() == 1;
  } else if constexpr (std::same_as<T, float>) {
    return Float();
  } else if constexpr (std::same_as<T, DateTime>) {
    return Date();
  } else if constexpr (std::same_as<T, std::vector<int>>) {
    return Ints();
  } else if constexpr (std::same_as<T, std::vector<std::string>>) {
    return Texts();
  } else if constexpr (CellList<T>) {
    T values;
    for (const int value : Ints()) values.push_back(typename T::value_type(value));
    return values;
  } else {
    return T(Text());
  }
}
