// The constants of the new prophecy mode.
#pragma once

#include "training/rules/mode_constants.h"

namespace Ikusei::NewProphecy {

constexpr int stages = 3;
enum Constant {
  consumeTurn,  // not used: a wish always takes the turn
  consumeStamina,
  activeBorder,              // how many wishes a run has, up to 3
  paramBorder1,              // the thresholds for the first, second and third wish
  excludeRarity1 = 6,        // for each wish: awakened forms up to this rarity are excluded
  missionCharaCutInId1 = 9,  // the forms that are shown after each wish; the ids are those for character 1
  missionCharaCutInId3 = 11,
};

// The rarity up to which awakened forms are excluded after `level` wishes.
inline int GetExcludeRarity(const ModeConstants& constant, int level) {
  return level >= 1 && level <= stages ? constant[excludeRarity1 + level - 1] : 0;
}

}  // namespace Ikusei::NewProphecy
