/*
 * Fills a map keyed by id from the enabled rows of its sheet, once, in the constructor, and
 * answers the lookups from it. Characteristics that have not started are left out at each call, so
 * an answer can change with time though the map does not. The lists are copies, which callers may
 * keep or reorder.
 */
#include "data/mission/characteristic_table.h"

#include "data/master/catalogue.h"
#include "data/master/lookups.h"

namespace Manager {

using Info = CharacteristicTable::Info;

static const SheetOf<&MasterTables::characteristic_table> characteristicSheet(3);

CharacteristicTable::CharacteristicTable(const Sheet& sheet) {
  for (const Row& row : sheet.EnabledRows())
    AddOnce(dict, row[0],
            {.id = row[0],
             .name = row[2],
             .description = row[3],
             .type = row[4],
             .rank = row[5],
             .score = row[6],
             .give_parameter = row[7],
             .give_value = row[8],
             .hint_text = row[9],
             .search_flag = row[10].IfPresent(),
             .start_time = row[11].Optional()});
}

const Info& CharacteristicTable::GetInfo(CharacteristicId id) const { return GetStarted(dict, id); }
std::vector<Info> CharacteristicTable::GetInfoList() const { return StartedRows(dict, anyRow); }
std::vector<CharacteristicId> CharacteristicTable::GetAllId() const { return StartedIds(dict); }

std::vector<Info> CharacteristicTable::GetInfoByType(CharacteristicType type) const {
  return StartedRows(dict, [type](const Info& info) { return info.type == type; });
}

std::vector<Info> CharacteristicTable::GetInfoByType(const std::vector<CharacteristicType>& typeList) const {
  // One pass tests each row against the list, so a type named twice doesn't double its rows.
  return StartedRows(dict, [&](const Info& info) { return Contains(typeList, info.type); });
}

std::vector<Info> CharacteristicTable::GetSortedInfoByType(CharacteristicType type) const {
  std::vector<Info> rows = GetInfoByType(type);
  // The id breaks ties, as this sort isn't stable: (rank 2, id 7), (1, 9), (2, 3) become (1, 9),
  // (2, 3), (2, 7).
  std::ranges::sort(rows, {}, [](const Info& info) { return std::pair(info.rank, info.id); });
  return rows;
}

}  // namespace Manager
