// The constants of the potion mode.
#pragma once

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

}  // namespace Ikusei::Potion
