/*
 * Lists the characters of a country and looks up a character's name in the store's tables.
 */
#include "data/characters/character_info_table.h"

#include "data/cards/character_card_table.h"
#include "data/data_manager.h"

namespace Manager {

static bool HasCard(CharaId id) { return !Store().character_card_table->GetCardDatabyCharaId(id).empty(); }

std::vector<CharaId> CharacterInfoTable::GetCharaIdByKuni(KuniType kuni) const {
  std::vector<CharaId> ids;
  // A character with sub_chara_flg is listed only under event_, whatever its own kuni, and only if
  // it has a card. The others need no card.
  for (const auto& [id, info] : info_dict)
    if (info.sub_chara_flg ? kuni == KuniType::event_ && HasCard(id) : info.kuni == kuni) ids.push_back(id);
  return ids;
}

const std::string& NameOf(CharaId chara) { return Store().chara_info_table->GetCharaInfo(chara).chara_name; }

}  // namespace Manager
