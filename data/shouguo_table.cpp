/*
 * Fills a lookup by id from the enabled rows of sheet 48 and answers queries with copies.
 */
#include "data/shouguo_table.h"

#include "data/master/catalogue.h"

namespace Manager {

static const SheetOf<&DataManager::shougou_table> sheet(48);

ShouguoTable::ShouguoTable(const Sheet& sheet) {
  for (const Row& row : sheet.EnabledRows()) {
    const auto id = row.Enum<ShougouId>(0);
    // The texts are copied because the views last only as long as the load.
    AddOnce(dict, id, Info{id, std::string(row.Text(3)), std::string(row.Text(4))}, row);
  }
}

ShouguoTable::Info ShouguoTable::GetInfo(ShougouId id) const {
  const Info* info = dict.Find(id);
  // An unknown id gives a default Info, not an error.
  return info ? *info : Info();
}

}  // namespace Manager
