// Reads sheets that list levels, each with the experience up to the next level.
#pragma once

#include "data/master/sheet.h"

namespace Manager {

// Calls visit(row, next, total) for each enabled level. next: the experience from this level to the next one; total:
// the experience from the first level to the next one.
void ForEachLevel(const Sheet& sheet, auto visit) {
  int total = 0;
  for (int i = 0; i < sheet.RowCount(); ++i) {
    const Row row(sheet, i);
    if (int(row[1]) == 0) continue;
    const int next = row[2];
    if (i + 1 < sheet.RowCount()) total += next;  // nothing follows the sheet's last level
    visit(row, next, total);
  }
}

}  // namespace Manager
