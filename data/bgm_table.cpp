/*
 * Keeps the enabled rows of sheet 163 by id and answers lookups with copies, an empty Info for an
 * unknown id.
 */
#include "data/bgm_table.h"

#include "data/master/catalogue.h"

namespace Manager {

static const SheetOf<&DataManager::bgm_table> sheet(163);

BgmTable::BgmTable(const Sheet& sheet) {
  for (const Row& row : sheet.EnabledRows()) {
    const BgmId id = row.Enum<BgmId>(0);
    dict.Add(id, {id, std::string(row.Text(2)), std::string(row.Text(3)), std::string(row.Text(4)), row.Int(5),
                  std::string(row.Text(6, "")), row.Date(7, DateTime::Min), row.Int(9, 0) == 1});
  }
}

BgmTable::Info BgmTable::GetInfo(BgmId id, bool isDisplayLimited) const {
  const Info* info = dict.Find(id);
  if (!info) return {};
  // Matters only if isDisplayLimited is set. DateTime::Min, the fallback for the start, has passed
  // at any server time.
  const bool isOffered = info->display_flag && info->start_time <= DataManager::Instance()->GetAcutalServerTime();
  return isDisplayLimited && !isOffered ? Info() : *info;
}

}  // namespace Manager
