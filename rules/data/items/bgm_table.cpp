/*
 * Fills the table of music from its sheet, which the static object enters in the catalogue. One
 * test, IsOffered, decides both what a limited lookup returns and what the home setting lists, so
 * the two agree.
 */
#include "data/items/bgm_table.h"

#include "data/master/catalogue.h"
#include "data/master/lookups.h"

namespace Manager {

static const SheetOf<&MasterTables::bgm_table> bgmSheet(163);

BgmTable::BgmTable(const Sheet& sheet) {
  for (const Row& row : sheet.EnabledRows())
    dict.Add(row[0], {.id = row[0],
                      .bgm_name = row[2],
                      .image_name = row[3],
                      .file_name = row[4],
                      .sort_no = row[5],
                      .description = row[6].Optional(),
                      .start_time = row[7].Optional(),
                      .display_flag = row[9].Optional()});
}

// Reads the time at each call, so a piece becomes available at its start without a new load.
static bool IsOffered(const BgmTable::Info& info) { return info.display_flag && info.start_time <= ServerNow(); }

const BgmTable::Info& BgmTable::GetInfo(BgmId id, bool isDisplayLimited) const {
  const Info& info = dict.Get(id);
  return isDisplayLimited && !IsOffered(info) ? dict.None() : info;
}

std::vector<BgmId> BgmTable::GetIdList_HomeSetting() const { return IdsWhere(dict, IsOffered); }
std::vector<BgmId> BgmTable::GetIdList_All() const { return IdsWhere(dict, anyRow); }

}  // namespace Manager
