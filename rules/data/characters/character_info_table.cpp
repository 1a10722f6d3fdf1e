/*
 * Loads the cast into a map by character id and answers lookups from it. A lookup that misses logs
 * the id, reports the missing row and then falls back on the map's empty row.
 */
#include "data/characters/character_info_table.h"

#include "data/master/catalogue.h"
#include "data/master/surroundings.h"
#include "util/debug.h"

namespace Manager {

static const SheetOf<&MasterTables::chara_info_table> characterSheet(2);

CharacterInfoTable::CharacterInfoTable(const Sheet& sheet) {
  for (const Row& row : sheet.EnabledRows())
    AddOnce(info_dict, row[0],
            {.id = row[0],
             .chara_name = row[2],
             .chara_last_name = row[3],
             .kuni = row[4],
             .cv = row[5],
             .magic_material = row[6],
             .heigth = row[7],
             .birth_day = row[8],
             .profile = row[9],
             .romaji_name = row[10],
             .sub_chara_flg = row[11].IfPresent(),
             .height2 = row[12].IfPresent(),
             .special_skill = row[13].Optional()});
}

const CharacterInfoTable::CharacterInfo& CharacterInfoTable::GetCharaInfo(CharaId id) const {
  // Find, unlike a plain Get, lets the code tell an unknown id from a stored row, so that the miss
  // can be reported.
  if (const CharacterInfo* info = info_dict.Find(id)) return *info;
  Debug::LogFormat("{}", int(id));
  Debug::LogError("GetCharaInfo() not match");
  ReportMissingRow("00222");
  // If the report returns, the caller still gets a valid reference.
  return info_dict.None();
}

}  // namespace Manager
