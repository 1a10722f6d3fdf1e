/*
 * Loads the enabled rows of sheet 3 into a map by id, and holds back each row until its start_time
 * has come. Before that, GetInfo answers as it does for an unknown id, with the empty row.
 */
#include "data/mission/characteristic_table.h"

#include "data/master/catalogue.h"
#include "data/master/lookups.h"

namespace Manager {

static const SheetOf<&DataManager::characteristic_table> sheet(3);

CharacteristicTable::CharacteristicTable(const Sheet& sheet) {
  for (const Row& row : sheet.EnabledRows())
    AddOnce(dict, row[0], {.id = row[0], .search_flag = row[10].Optional(), .start_time = row[11].Optional()});
}

const CharacteristicTable::Info& CharacteristicTable::GetInfo(CharacteristicId id) const {
  return GetStarted(dict, id);
}

// The ids come in the order of the map.
std::vector<CharacteristicId> CharacteristicTable::GetAllId() const {
  const DateTime now = DataManager::Instance()->GetAcutalServerTime();
  std::vector<CharacteristicId> ids;
  for (const auto& [id, info] : dict)
    if (info.start_time <= now) ids.push_back(id);
  return ids;
}

}  // namespace Manager
