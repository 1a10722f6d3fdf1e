// The constants of the talk mode.
#pragma once

namespace Ikusei::Talk {

enum Constant {
  necessaryLoveValue1,  // followed by eight more
  consumeTurn = 9,
  consumeStamina,
  getLoveValue,
  getParamValue,
  maxGeugeNum,
  getCardExp,  // for each partner with full love; the server grants it
};

}  // namespace Ikusei::Talk
