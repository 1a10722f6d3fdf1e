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

// The great potions of a run, at most. Before the next one, stamina has to fall until potions can be brewed again, and
// also by what the three lesser ones restore.
inline int MostGreatPotions(const ModeConstants& constant, int turns) {
  constexpr int mostFallOfATurn = 30;
  if (constant[consumeTurn] == 1) return turns / makeGaugeMaximum;
  const int lifted = std::min(constant[setStaminaAtBigSuccess], constant[setStaminaAtSpecialSuccess]);
  const int restored = std::min(constant[recoverStaminaAtNormal], 100 - constant[termsStamina]);
  const int fall = lifted - constant[termsStamina] + (makeGaugeMaximum - 1) * restored;
  const int turnsBetween = (fall + mostFallOfATurn - 1) / mostFallOfATurn;
  return 1 + turns / std::max(turnsBetween, 1);
}

}  // namespace Ikusei::Potion
