// What the phonograph keeps while the game runs.
#pragma once

#include "data/ids.h"

namespace Manager {

struct PhonographData {
  PhonographId selectPhonographId{};  // the voice that the player has set to play
};

}  // namespace Manager
