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
  copperPendantID,  // followed by the items of the other eight kinds; not used
  maxHuntItemDropNum = 11,
  huntItemDropProb,
  goldBroochRate,  // followed by the weights of the other kinds, in their order
  dropUpProbN = 22,
  dropUpProbR,
  maxHuntItemNum,
  addLotteryRateBrooch,
  // The coefficients with one, two and three kinds of gold trinkets; the next ones are the same for silver and copper.
  huntItemCoeffCommuGreatSuccess1,
  huntItemCoeffConsumeStamina1 = 29,
  huntItemCoeffCommuBonus1 = 32,
  goldBroochToYen = 35,  // followed by the other kinds' prices, in their order
};

}  // namespace Ikusei::Hunt
