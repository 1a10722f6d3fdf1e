// The form in which the April games keep constants: an id, and a number or a date.
#pragma once

#include "data/master/sheet.h"

namespace Manager {

class ConstantsSheet {
 public:
  explicit ConstantsSheet(const Sheet& sheet) {
    for (const Row& row : sheet.Rows()) rows.emplace_back(row[0].As<int>(), row);
  }

  // These take the first row with this id whose cell isn't empty. Without one they return 0 and DateTime::Min.
  int GetValue(int id) const { return First<int>(id, 3); }
  DateTime GetDateTime(int id) const { return First<DateTime>(id, 4); }

 private:
  template <class T>
  T First(int wanted, int column) const {
    for (const auto& [id, row] : rows)
      if (id == wanted && !row[column].IsEmpty()) return row[column].As<T>();
    return {};
  }

  std::vector<std::pair<int, Row>> rows;
};

}  // namespace Manager
