// Dates that code looks up by a number, instead of having them built in.
#pragma once

#include "core/date_time.h"
#include "core/ordered_map.h"

class Sheet;

namespace Manager {

class TimeManageTable {
 public:
  TimeManageTable() = default;
  explicit TimeManageTable(const Sheet& sheet);
  DateTime GetTime(int id) const { return dataDic.Get(id); }  // DateTime::Min for an unknown id

 private:
  OrderedMap<int, DateTime> dataDic;
};

}  // namespace Manager
