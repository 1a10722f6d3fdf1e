// The constants of the search mode.
#pragma once

namespace Ikusei::Search {

enum Constant {
  consumeTurn,
  consumeStamina,
  lostProbAtNormal,
  lostProbAtInjuryOrCold,
  partnerCharacterLostLotteryRateAtNormal,  // and then that of the trained character
  partnerCharacterLostLotteryRateAtInjuryOrCold = 6,
  normalEffectProb = 8,
  returnProb = 10,
  commuBonusUpTurnNum,
  commuBonusUpValue,
  partnerCharacterGivenLoveValue,
  givenParam,
  cardExpOfPart,  // for each part at whose end nobody is lost, which the server pays
};

}  // namespace Ikusei::Search
