#pragma once

#include "data/mission/nine_slots.h"

class Json;

namespace Forging {

struct Party {  // one of the player's parties for the training ground
  int party_no = 0;
  std::string name;
  Awakened::NineSlots members;

  static Party Read(const Json& party);
  Json Write() const;
};

}  // namespace Forging
