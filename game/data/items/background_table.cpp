#include "data/items/background_table.h"

#include "data/master/catalogue.h"
#include "data/master/lookups.h"

namespace Manager {

static const SheetOf<&DataManager::background_table> sheet(47);

BackgroundTable::BackgroundTable(const Sheet& sheet) {
  for (const Row& row : sheet.EnabledRows())
    dict.Add(row[0], {.id = row[0], .background_name = row[2], .start_time = row[6].Optional()});
}

const BackgroundTable::Info& BackgroundTable::GetInfo(BackgroundId id) const { return GetStarted(dict, id); }

}  // namespace Manager
