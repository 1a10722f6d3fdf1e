// The constants of the talk mode.
#pragma once

namespace Ikusei::Talk {

enum Constant {
  necessaryLoveValue1,  // and eight more
  consumeTurn = 9,
  consumeStamina,
  getLoveValue,
  getParamValue,
  maxGeugeNum,
  getCardExp,  // for each partner with full love, which the server pays
};

}  // namespace Ikusei::Talk
