// Valid rows of the wide sheets, of which a test names only the cells that matter to it: CardRow(5, {{4, "3"}}).
#pragma once

#include <map>

#include "core/formats/master_data.h"

// Ids as numbers, which read better in expectations.
template <class Id>
std::vector<int> Numbers(const std::vector<Id>& ids) {
  std::vector<int> numbers;
  for (const Id id : ids) numbers.push_back(int(id));
  return numbers;
}

using ChangedCells = std::map<size_t, std::string>;

inline Z8MasterData::Row RowWith(int id, Z8MasterData::Row row, const ChangedCells& cells) {
  row[0] = std::to_string(id);
  for (const auto& [column, text] : cells) {
    row.resize(std::max(row.size(), column + 1), "0");
    row[column] = text;
  }
  return row;
}

// An SSR of character 2 that grows to level 50.
inline Z8MasterData::Row CardRow(int id, const ChangedCells& cells = {}) {
  return RowWith(
      id, {"", "1", "", "2", "4", "1", "", "0", "50", "5", "", "", "", "", "", "", "0", "", "1", "0", "0", ""}, cells);
}

inline Z8MasterData::Row CharacteristicRow(int id, const ChangedCells& cells = {}) {
  return RowWith(id, {"", "1", "", "", "1", "1", "10", "1", "2", "", "0", ""}, cells);
}

// A product of the mana-stone shop.
inline Z8MasterData::Row ProductRow(int id, const ChangedCells& cells = {}) {
  return RowWith(id, {"", "1", "10", "", "120", "10", "0", "", "", "", "", ""}, cells);
}
