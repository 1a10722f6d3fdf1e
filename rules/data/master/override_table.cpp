/*
 * Keeps replacement values for single cells, grouped by table name in sheet order. A lookup takes
 * the first one whose row, column and time fit, so that order decides between overlapping
 * overrides. The time is checked at each lookup, so an override starts and ends without a reload.
 */
#include "data/master/override_table.h"

#include "data/master/catalogue.h"
#include "data/master/server_now.h"

namespace Manager {

static const SheetOf<&MasterTables::override_table> overrideSheet(74);

OverrideTable::OverrideTable(const Sheet& sheet) {
  for (const Row& row : sheet.EnabledRows(2))
    dict[row[0]].push_back({.table_name = row[0],
                            .id = row[1].Lenient(),
                            .column_name = row[3],
                            .start_time = row[4].Optional(),
                            .end_time = row[5].Or(DateTime::Max),
                            .value = row[6]});
}

bool OverrideTable::Info::CheckTime() const {
  const DateTime now = ServerNow();
  return start_time <= now && now <= end_time;
}

bool OverrideTable::TryOverrideValue(std::string_view tableName, const std::vector<int>& ids,
                                     std::string_view columnName, std::string& value) const {
  for (const Info& info : dict.Get(tableName)) {
    // A shorter key matches as a prefix: {12} and {12, 3} fit the id 12#3, {12, 4} doesn't. The
    // size is tested first because std::equal reads ids.size() elements of info.id.
    const bool isThisRow = info.id.size() >= ids.size() && std::equal(ids.begin(), ids.end(), info.id.begin());
    if (!isThisRow || info.column_name != columnName || !info.CheckTime()) continue;
    value = info.value;
    return true;
  }
  return false;
}

}  // namespace Manager
