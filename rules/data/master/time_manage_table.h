// Dates that have a name, as a number.
#pragma once

#include "core/date_time.h"
#include "core/ordered_map.h"

class Sheet;

namespace Manager {

class TimeManageTable {
 public:
  TimeManageTable() = default;
  explicit TimeManageTable(const Sheet& sheet);
  DateTime GetTime(int id) const { return dataDic.Get(id); }  // the first of all dates for one that there isn't

 private:
  OrderedMap<int, DateTime> dataDic;
};

}  // namespace Manager
