/*
 * Reads the pictures for the home screen from the sheet that the static object enters in the
 * catalogue, and hands out those that have started. The start time is checked in the lookups
 * rather than on reading, so the table also holds pictures that are yet to come.
 */
#include "data/items/special_illust_table.h"

#include "data/master/catalogue.h"
#include "data/master/lookups.h"

namespace Manager {

static const SheetOf<&MasterTables::special_illust_table> specialIllustSheet(129);

SpecialIllustTable::SpecialIllustTable(const Sheet& sheet) {
  // The flag in column 1 is tested here: a row where it is 0 or empty is left out.
  for (const Row& row : sheet.Rows())
    if (row[1].Or(0) != 0)
      dict.Add(row[0].Optional(), {.id = row[0].Optional(),
                                   .special_illust_name = row[2],
                                   .character_id = row[3].Optional(),
                                   .start_time = row[4].Optional(),
                                   .no = row[5].Optional(),
                                   .description = row[6],
                                   .home_position_size = row[7].Or(100),
                                   .home_position_x = row[8].Optional(),
                                   .home_position_y = row[9].Optional(),
                                   .serif_position = row[10].Optional(),
                                   .anime_type = row[11]});
}

const SpecialIllustTable::Info& SpecialIllustTable::GetInfo(SpecialIllustId id) const { return GetStarted(dict, id); }
std::vector<SpecialIllustId> SpecialIllustTable::GetList() const { return StartedIds(dict); }

}  // namespace Manager
