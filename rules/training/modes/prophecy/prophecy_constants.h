// The constants of the prophecy mode, in which the player learns conditions of awakened forms, until the run is certain
// to end with one of them.
#pragma once

#include "training/rules/mode_constants.h"

namespace Ikusei::Prophecy {

enum Constant {
  consumeTurn,
  consumeStamina,
  failedPercent,  // the chance of learning nothing while the character has a cold or an injury
  recoveryStaminaAtFailed,
  necessaryTermsNumSSR,        // followed by those of the lower rarities
  characteristicScoreSSR = 8,  // the score of a characteristic of rank 4, followed by those of the lower ranks
  characteristicScoreN = 11,
};

// The place of a rarity or rank among its constants, which go from 4 down to 1. Unknown ones count as 1.
constexpr int PlaceOf(int rank) { return rank >= 2 && rank <= 4 ? 4 - rank : 3; }

// How many conditions of a form must be known before the awakening can become certain.
inline int NecessaryTermsNum(const ModeConstants& constant, Manager::Rarity rarity) {
  return constant[necessaryTermsNumSSR + PlaceOf(int(rarity))];
}

// The score of the form that has become certain, when the run's awakening is chosen.
inline float CheatScore(float paramScore, float characteristicScore) {
  constexpr float leastOfCharacteristics = 50;
  return paramScore + std::max(leastOfCharacteristics, characteristicScore);
}

}  // namespace Ikusei::Prophecy
