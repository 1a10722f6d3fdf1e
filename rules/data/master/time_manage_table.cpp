/*
 * Fills TimeManageTable from its sheet. A date below the first row with 0 in column 1 isn't read,
 * so GetTime doesn't find its id.
 */
#include "data/master/time_manage_table.h"

#include "data/master/catalogue.h"

namespace Manager {

static const SheetOf<&MasterTables::time_manage_table> timeManageSheet(222);

TimeManageTable::TimeManageTable(const Sheet& sheet) {
  for (const Row& row : sheet.Rows()) {
    if (int(row[1]) == 0) break;  // later rows are drafts
    AddOnce(dataDic, row[0], row[2]);
  }
}

}  // namespace Manager
