// The constants of the investigation mode.
#pragma once

namespace Ikusei::Investigation {

enum Constant {
  // An inspection: its cost in stamina, then the least and the most that it raises a parameter by.
  consumeStamina,
  getParamMin,
  getParamMax,
  getEnMin,  // the money for each inspection, which the server grants
  getEnMax,
  getProbability,   // the chance that a successful interaction finds a site
  partnerGetParam,  // what each partner brings for each turn, for each parameter of the site
  partnerGetEnMin,  // the money for each success, which the server grants
  partnerGetEnMax,
  // Followed by eight more: the weights of sites with one to three turns, and one to three parameters each.
  lotteryRate1,
  // The chance that partners succeed: the first three by the country ("Middle": neither north nor south); the others
  // are added to it.
  successProbabilityNorth = 18,
  successProbabilityMiddle,
  successProbabilitySouth,
  successProbabilityOneParam,  // for a site with one parameter
  successProbabilityTwoParams,
  successProbabilityLeaderAtHome,  // in the leader's own country
  successProbabilityMemberAtHome,
  successProbabilityLeaderAbroad,
  successProbabilityMemberAbroad,
  // What the mode's gauge rises by: for a success, when partners leave, for each of them, and for an inspection.
  getResearchSuccess,
  getResearchDispatch,
  getResearchMember,
  getResearchShisatsu,
};

}  // namespace Ikusei::Investigation
