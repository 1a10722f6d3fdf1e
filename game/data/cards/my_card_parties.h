// MyCardParties: the parties of training cards. Slots hold row ids; -1 is an empty one.
#pragma once

#include <array>

#include "util/ids.h"

class Json;

namespace Manager {

class MyCardParties {
 public:
  using Slots = std::array<int, 4>;
  struct Info {
    std::string name;
    int party_num = -1;
    Slots cards_row_ids = NullPartners();
  };

  MyCardParties() = default;
  explicit MyCardParties(const Json& reply);

  const std::vector<Info>& GetAll() const { return list; }
  static constexpr Slots NullPartners() { return {-1, -1, -1, -1}; }
  Info GetInfo(party::IkuseiPartyNo no) const;  // by its position in the list; TutorialSpot: the tutorial's own party
  Info GetCardInfo(int partyNum) const;         // by its number; the first party if that doesn't exist

 private:
  std::vector<Info> list;
};

}  // namespace Manager
