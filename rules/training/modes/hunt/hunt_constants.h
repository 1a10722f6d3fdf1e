// The constants of the hunt mode, in which the player looks for trinkets at the flea market, and the trinkets.
#pragma once

namespace Ikusei::Hunt {

enum class HuntItemType : int32_t {
  None,
  GoldBrooch,
  GoldPendant,
  GoldRing,
  SilverBrooch,
  SilverPendatn,
  SilverRing,
  CopperBrooch,
  CopperPendant,
  CopperRing,
};
constexpr int huntItemTypes = 9;
enum class Metal : int32_t { Gold, Silver, Copper };
enum class Trinket : int32_t { Brooch, Pendant, Ring };

constexpr Metal MetalOf(HuntItemType type) { return Metal((int(type) - 1) / 3); }
constexpr Trinket TrinketOf(HuntItemType type) { return Trinket((int(type) - 1) % 3); }

enum Constant {
  consumeTurn,
  consumeStaminaBase,
  copperPendantID,          // followed by the items of the other eight kinds; not used
  maxHuntItemDropNum = 11,  // the most trinkets that one hunt finds
  huntItemDropProb,         // the chance of each trinket after the first
  goldBroochRate,           // followed by the weights of the other kinds, in their order
  dropUpProbN = 22,         // each hunt so far adds this to the chance of a normal drop ...
  dropUpProbR,              // ... and this to that of a rare one
  maxHuntItemNum,           // so many finds in a part empty the market, which closes for the next part
  addLotteryRateBrooch,     // added to the weights of brooches when the market has reopened
  // The factors that the player gets with one, two and three kinds of gold trinkets: on the chance of great successes.
  // Silver ones lower the cost in stamina, copper ones raise the partners' bonuses.
  huntItemCoeffCommuGreatSuccess1,
  huntItemCoeffConsumeStamina1 = 29,
  huntItemCoeffCommuBonus1 = 32,
  goldBroochToYen = 35,  // followed by the other kinds' prices, in their order
  copperRingToYen = 43,
};

}  // namespace Ikusei::Hunt
