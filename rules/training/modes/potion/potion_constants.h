// The constants of the potion mode.
#pragma once

namespace Ikusei::Potion {

constexpr int makeGaugeMaximum = 4;  // every fourth potion is a great one

enum Constant {
  consumeTurn,
  recoverStaminaAtNormal,
  setStaminaAtBigSuccess,
  setStaminaAtSpecialSuccess,  // for an injured character, as the second count of items
  getItemNumAtBigSuccess,
  getItemNumAtSpecialSuccess,
  cardExpAtBigSuccess,  // which the server pays
  termsStamina = 10,
};

}  // namespace Ikusei::Potion
