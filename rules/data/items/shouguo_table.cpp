/*
 * Reads the titles from their sheet into a dictionary by id; GetAll copies out the rows of type 9
 * as well, so hiding them is up to the caller.
 */
#include "data/items/shouguo_table.h"

#include "data/master/catalogue.h"
#include "data/master/lookups.h"

namespace Manager {

static const SheetOf<&MasterTables::shougou_table> shouguoSheet(48);

ShouguoTable::ShouguoTable(const Sheet& sheet) {
  for (const Row& row : sheet.EnabledRows())
    dict.Add(row[0], {.id = row[0], .name = row[3], .description = row[4], .type = row[5], .reward_group_id = row[8]});
}

std::vector<ShouguoTable::Info> ShouguoTable::GetAll() const { return RowsWhere(dict, anyRow); }

}  // namespace Manager
