/*
 * Fills the music table from sheet 163 and finds tracks by id, hiding those not on offer if the
 * caller asks for that.
 */
#include "data/items/bgm_table.h"

#include "data/master/catalogue.h"

namespace Manager {

static const SheetOf<&DataManager::bgm_table> sheet(163);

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

const BgmTable::Info& BgmTable::GetInfo(BgmId id, bool isDisplayLimited) const {
  const Info& info = dict.Get(id);
  // A track is on offer if its flag is set and its start has come. Callers that pass false, such
  // as the reward names, get hidden tracks too.
  const bool isOffered = info.display_flag && info.start_time <= DataManager::Instance()->GetAcutalServerTime();
  return isDisplayLimited && !isOffered ? dict.None() : info;
}

}  // namespace Manager
