// What characters say, and the voices that the phonograph plays.
#pragma once

#include "core/ordered_map.h"
#include "data/ids.h"

class Sheet;

namespace Manager {

class CharacterVoiceTable {
 public:
  struct Info {
    CharaId id{};  // who speaks
    PhonographId phonograph_id{};
  };

  CharacterVoiceTable() = default;
  explicit CharacterVoiceTable(const Sheet& sheet);
  const Info& GetInfo(PhonographId id) const;  // the line that this voice is

 private:
  std::vector<Info> lines;
};

class PhonographVoiceTable {
 public:
  struct Info {
    std::string name;
  };

  PhonographVoiceTable() = default;
  explicit PhonographVoiceTable(const Sheet& sheet);
  const Info& GetInfo(PhonographId id) const;

 private:
  OrderedMap<PhonographId, Info> dict;
};

}  // namespace Manager
