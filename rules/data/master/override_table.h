// OverrideTable: single cells of the master data that have another value for some time.
//
//   if (std::string value; store->override_table->TryOverrideValue("main_scenario", {id}, "key_rank", value)) ...
#pragma once

#include "core/date_time.h"
#include "core/ordered_map.h"

class Sheet;

namespace Manager {

// The names under which tables ask for their cells.
namespace TableName {
constexpr std::string_view resin = "resin";
}

class OverrideTable {
 public:
  struct Info {
    std::string table_name;
    std::vector<int> id;  // the keys of the row
    std::string column_name;
    DateTime start_time, end_time;
    std::string value;

    bool CheckTime() const;  // it counts now
  };

  OverrideTable() = default;
  explicit OverrideTable(const Sheet& sheet);

  bool HasOverrideValue(std::string_view tableName) const { return dict.contains(tableName); }  // now or at other times
  bool TryOverrideValue(std::string_view tableName, const std::vector<int>& ids, std::string_view columnName,
                        std::string& value) const;

 private:
  OrderedMap<std::string, std::vector<Info>> dict;
};

}  // namespace Manager
