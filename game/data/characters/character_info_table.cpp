#include "data/characters/character_info_table.h"

#include "data/cards/character_card_table.h"
#include "data/master/catalogue.h"
#include "data/master/server_side.h"

namespace Manager {

static const SheetOf<&DataManager::chara_info_table> characterSheet(2);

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
  if (const CharacterInfo* info = info_dict.Find(id)) return *info;
  Debug::LogFormat("{}", int(id));
  Debug::LogError("GetCharaInfo() not match");
  ReportMissingRow("00222");
  return info_dict.None();
}

static bool HasCard(CharaId id) { return !Store().character_card_table->GetCardDatabyCharaId(id).empty(); }

std::vector<CharaId> CharacterInfoTable::GetCharaIdByKuni(KuniType kuni) const {
  std::vector<CharaId> ids;
  for (const auto& [id, info] : info_dict)
    if (info.sub_chara_flg ? kuni == KuniType::event_ && HasCard(id) : info.kuni == kuni) ids.push_back(id);
  return ids;
}

const std::string& NameOf(CharaId chara) { return Store().chara_info_table->GetCharaInfo(chara).chara_name; }

}  // namespace Manager
