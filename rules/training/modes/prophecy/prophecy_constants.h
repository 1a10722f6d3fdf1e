// The constants of the prophecy mode, and the value of a certain form.
#pragma once

#include "training/rules/mode_constants.h"

namespace Ikusei::Prophecy {

enum Constant {
  consumeTurn,
  consumeStamina,
  failedPercent,  // in a cold or injured
  recoveryStaminaAtFailed,
  necessaryTermsNumSSR,  // followed by the lower rarities
  characteristicScoreSSR = 8,
};

// The constants for rarities and ranks go from 4 down to 1; whatever is unknown counts as the lowest.
constexpr int PlaceOf(int rank) { return rank >= 2 && rank <= 4 ? 4 - rank : 3; }

// How much of a form has to be known before it may become certain.
inline int NecessaryTermsNum(const ModeConstants& constant, Manager::Rarity rarity) {
  return constant[necessaryTermsNumSSR + PlaceOf(int(rarity))];
}

// How well the form suits a run for which it has become certain.
inline float CheatScore(float paramScore, float characteristicScore) {
  constexpr float leastOfCharacteristics = 50;
  return paramScore + std::max(leastOfCharacteristics, characteristicScore);
}

}  // namespace Ikusei::Prophecy
