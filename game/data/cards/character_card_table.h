// The training cards that there are.
#pragma once

#include "core/date_time.h"
#include "core/ordered_map.h"
#include "data/ids.h"

class Sheet;

namespace Manager {

class CharacterCardTable {
 public:
  struct Info {
    CardId id{};
    std::string name;
    CharaId chara_id{};
    Rarity rarity{};
    KuniType kuni{};
    int max_level = 0;  // before its limit is broken
    DateTime start_time;
  };

  CharacterCardTable() = default;
  explicit CharacterCardTable(const Sheet& sheet);
  const Info& GetInfo(CardId id) const;  // empty before its start, too

 private:
  OrderedMap<CardId, Info> dict;
};

}  // namespace Manager
