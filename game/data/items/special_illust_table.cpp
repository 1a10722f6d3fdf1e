/*
 * Fills the table of special illustrations from sheet 129 and finds them by id, giving an empty
 * entry until their start.
 */
#include "data/items/special_illust_table.h"

#include "data/master/catalogue.h"
#include "data/master/lookups.h"

namespace Manager {

static const SheetOf<&DataManager::special_illust_table> sheet(129);

SpecialIllustTable::SpecialIllustTable(const Sheet& sheet) {
  // A blank second column counts as 0, and such rows are left out.
  for (const Row& row : sheet.Rows())
    if (row[1].Or(0) != 0)
      dict.Add(row[0].Optional(),
               {.id = row[0].Optional(), .special_illust_name = row[2], .start_time = row[4].Optional()});
}

const SpecialIllustTable::Info& SpecialIllustTable::GetInfo(SpecialIllustId id) const { return GetStarted(dict, id); }

}  // namespace Manager
