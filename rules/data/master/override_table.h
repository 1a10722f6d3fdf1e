// OverrideTable: replaces single cells of the master data for some time.
//
//   if (std::string value; store->override_table->TryOverrideValue("main_scenario", {id}, "key_rank", value)) ...
#pragma once

#include "core/date_time.h"
#include "core/ordered_map.h"

class Sheet;

namespace Manager {

// The names that tables pass as tableName.
namespace TableName {
constexpr std::string_view resin = "resin";
}

class OverrideTable {
 public:
  struct Info {
    std::string table_name;
    std::vector<int> id;  // the key of the row, which may have several parts
    std::string column_name;
    DateTime start_time, end_time;
    std::string value;

    bool CheckTime() const;  // whether now is between start_time and end_time
  };

  OverrideTable() = default;
  explicit OverrideTable(const Sheet& sheet);

  // Whether the table has overrides, now or at other times.
  bool HasOverrideValue(std::string_view tableName) const { return dict.contains(tableName); }
  // Returns false, and leaves `value` alone, if no override is in force for this cell.
  bool TryOverrideValue(std::string_view tableName, const std::vector<int>& ids, std::string_view columnName,
                        std::string& value) const;

 private:
  OrderedMap<std::string, std::vector<Info>> dict;
};

}  // namespace Manager
