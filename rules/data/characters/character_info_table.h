// The cast: 21 main characters, and the others who appear in stories.
#pragma once

#include "core/ordered_map.h"
#include "util/names.h"

class Sheet;

namespace Manager {

constexpr int mainCharaCount = Util::MainCharacterCount;

class CharacterInfoTable {
 public:
  struct CharacterInfo {
    CharaId id{};
    std::string chara_name, chara_last_name;
    KuniType kuni{};
    std::string cv;  // the voice actor
    std::string magic_material;
    std::string heigth, birth_day;  // texts, as the profile shows them
    std::string profile;
    std::string romaji_name;  // in lower case it is a part of assets' names
    bool sub_chara_flg = false;
    int height2 = 0;  // the height of the character's adult forms, in cm
    std::string special_skill;
  };

  CharacterInfoTable() = default;
  explicit CharacterInfoTable(const Sheet& sheet);

  const CharacterInfo& GetCharaInfo(CharaId id) const;  // an unknown character is a fatal error
  // The characters of a country. Sub characters are listed only under event_, and only while they have a training card.
  // Defined in game/, which looks into the table of cards.
  std::vector<CharaId> GetCharaIdByKuni(KuniType kuni) const;
  static bool IsMainChara(CharaId charaId) { return int(charaId) >= 1 && int(charaId) <= mainCharaCount; }

  const OrderedMap<CharaId, CharacterInfo>& AllRows() const { return info_dict; }

 private:
  OrderedMap<CharaId, CharacterInfo> info_dict;
};

const std::string& NameOf(CharaId chara);  // defined in game/: looks into the store

}  // namespace Manager
