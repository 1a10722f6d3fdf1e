/*
 * Groups the costumes by character, so that each lookup takes one character's list and then
 * searches it by costume id.
 */
#include "data/characters/costume_table.h"

#include "data/master/catalogue.h"
#include "data/master/lookups.h"
#include "util/debug.h"

namespace Manager {

static const SheetOf<&MasterTables::costume_table> costumeSheet(81);

// The flag tells a table built from a sheet without enabled rows from one that was never loaded.
CostumeTable::CostumeTable(const Sheet& sheet) : isLoaded(true) {
  for (const Row& row : sheet.EnabledRows())
    dict[row[4]].push_back({.costume_id = row[0], .model_name = row[2], .icon_id = row[3], .chara_id = row[4]});
}

const std::vector<CostumeTable::Info>& CostumeTable::GetInfoList(CharaId chara_id) const {
  // The two lookups below don't check the flag.
  if (!isLoaded) Debug::LogError("多分 CostumeTable がまだ入ってない");
  return dict.Get(chara_id);
}

int CostumeTable::GetCostumeIconId(CharaId chara_id, CostumeId costume_id) const {
  return FirstWith(dict.Get(chara_id), &Info::costume_id, costume_id).icon_id;
}

bool CostumeTable::IsCostumeData(CharaId chara_id, CostumeId costume_id) const {
  // The same costume id in another character's list does not count.
  return FindRow(dict.Get(chara_id), &Info::costume_id, costume_id);
}

}  // namespace Manager
