// The constants of the search mode, in which the trained character or partners may get lost, and are searched for.
#pragma once

namespace Ikusei::Search {

enum Constant {
  consumeTurn,
  consumeStamina,
  lostProbAtNormal,  // the chance that somebody gets lost at a turn's start
  lostProbAtInjuryOrCold,
  partnerCharacterLostLotteryRateAtNormal,  // the weight of a partner, then that of the trained character
  partnerCharacterLostLotteryRateAtInjuryOrCold = 6,
  normalEffectProb = 8,            // the chance that a search finds lost partners, not another of the player's cards
  returnProb = 10,                 // the chance to find each partner after the first, who is always found
  commuBonusUpTurnNum,             // for so many turns the bonus of partners who were found ...
  commuBonusUpValue,               // ... is multiplied by this
  partnerCharacterGivenLoveValue,  // the love that each of them gains
  givenParam,                      // what each parameter rises by when the trained character is found
  cardExpOfPart,                   // for each part at whose end nobody is lost; the server grants it
};

}  // namespace Ikusei::Search
