// The constants of the potion mode.
#pragma once

#include "training/rules/mode_constants.h"

namespace Ikusei::Potion {

constexpr int makeGaugeMaximum = 4;  // every fourth potion is a great one

enum Constant {
  consumeTurn,
  recoverStaminaAtNormal,
  setStaminaAtBigSuccess,
  setStaminaAtSpecialSuccess,  // "special": with an injured character
  getItemNumAtBigSuccess,
  getItemNumAtSpecialSuccess,
  cardExpAtBigSuccess,  // which the server grants
  termsStamina = 10,    // with more stamina than this, no potion can be brewed
};

// The great potions of a run, at most. After each, stamina has to fall until the next potion can be brewed.
inline int MostGreatPotions(const ModeConstants& constant, int turns) {
  constexpr int mostFallOfATurn = 30;
  if (constant[consumeTurn] == 1) return turns / makeGaugeMaximum;
  const int lifted = std::min(constant[setStaminaAtBigSuccess], constant[setStaminaAtSpecialSuccess]);
  const int turnsBetween = (lifted - constant[termsStamina] + mostFallOfATurn - 1) / mostFallOfATurn;
  return 1 + turns / std::max(turnsBetween, 1);
}

}  // namespace Ikusei::Potion
