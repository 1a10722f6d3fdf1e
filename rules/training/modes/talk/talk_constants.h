// The constants of the talk mode, in which the player talks with a partner when a gauge is full.
#pragma once

namespace Ikusei::Talk {

enum Constant {
  necessaryLoveValue1,  // the love at which an interaction gains its first level, followed by eight more
  consumeTurn = 9,
  consumeStamina,
  getLoveValue,   // the love that the partner gains from a talk
  getParamValue,  // what two parameters rise by: the partner's and the trained card's
  maxGeugeNum,    // how many partners have to join interactions until the gauge is full
  getCardExp,     // for each partner with full love; the server grants it
};

}  // namespace Ikusei::Talk
