// The constants of the new prophecy mode.
#pragma once

#include "training/rules/mode_constants.h"

namespace Ikusei::NewProphecy {

constexpr int stages = 3;
enum Constant {
  consumeTurn,  // not read: a wish always takes the turn
  consumeStamina,
  activeBorder,              // how many wishes a run has, up to 3
  paramBorder1,              // the thresholds
  excludeRarity1 = 6,        // and up to which rarity forms are out
  missionCharaCutInId1 = 9,  // the characters that are shown, as forms of character 1
};

// The rarity up to which forms are out after so many wishes.
inline int GetExcludeRarity(const ModeConstants& constant, int level) {
  return level >= 1 && level <= stages ? constant[excludeRarity1 + level - 1] : 0;
}

}  // namespace Ikusei::NewProphecy
