// The constants of the search mode.
#pragma once

namespace Ikusei::Search {

enum Constant {
  consumeTurn,
  consumeStamina,
  lostProbAtNormal,
  lostProbAtInjuryOrCold,
  partnerCharacterLostLotteryRateAtNormal,  // followed by that of the trained character
  partnerCharacterLostLotteryRateAtInjuryOrCold = 6,
  normalEffectProb = 8,
  returnProb = 10,
  commuBonusUpTurnNum,
  commuBonusUpValue,
  partnerCharacterGivenLoveValue,
  givenParam,
  cardExpOfPart,  // for each part at whose end nobody is lost; the server grants it
};

}  // namespace Ikusei::Search
