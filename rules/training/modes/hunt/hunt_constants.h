// The constants of the hunt mode, in which the player looks for trinkets at the flea market, and the trinkets.
#pragma once

#include "training/rules/mode_constants.h"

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

// ---- what even a lucky run doesn't pass

constexpr int aFewTrinkets = 10;

// A part with maxHuntItemNum finds or more closes the market for the next part, so this can't happen in all of them.
inline int MostTrinkets(const ModeConstants& constant, int parts, int turns) {
  float average = 0, chance = 1;  // of what a hunt finds
  for (int i = 0; i < constant[maxHuntItemDropNum]; ++i, chance *= float(constant[huntItemDropProb]) / 100)
    average += std::min(chance, 1.0f);
  const int poorParts = parts / 2, richTurns = turns - turns * poorParts / parts;
  const int lowestCost = int(constant.Float(huntItemCoeffConsumeStamina1 + 2) * float(constant[consumeStaminaBase]));
  const int huntsOfATurn = constant[consumeTurn] == 1 ? 1 : 1 + 100 / std::max(lowestCost, 1);
  return aFewTrinkets + poorParts * constant[maxHuntItemNum] + int(1.25f * average * float(richTurns * huntsOfATurn));
}

// Of one kind (from 0), when a run has found so many.
inline int MostOfAKind(const ModeConstants& constant, int trinkets, int kind) {
  int weights = 0;
  for (int i = 0; i < huntItemTypes; ++i) weights += constant[goldBroochRate + i];
  const int weight = constant[goldBroochRate + kind] + constant[addLotteryRateBrooch];
  return aFewTrinkets + 2 * trinkets * weight / std::max(weights, 1);
}

}  // namespace Ikusei::Hunt
