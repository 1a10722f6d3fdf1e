// The things that the ship mode may fish out of the lake, by the direction that its gauge shows. The server judges
// reports by the same tables.
#pragma once

#include "data/training/run_values.h"
#include "training/rules/mode_constants.h"

namespace Ikusei::Ship {

enum class ShipCommandRank : int32_t { Rank0 = -1, Rank1, Rank2, Rank3, Rank4 };
constexpr int maxGauge = 120;
constexpr int gaugeOfARank = 30;

constexpr ShipCommandRank RankOf(int gauge) {
  return gauge <= 0 ? ShipCommandRank::Rank0 : ShipCommandRank(std::min((gauge - 1) / gaugeOfARank, 3));
}
// The finds of ranks 1 and 2 are kept until the run's end; the items of the others act at once, for some turns.
constexpr bool HasDrops(ShipCommandRank rank) {
  return rank == ShipCommandRank::Rank1 || rank == ShipCommandRank::Rank2;
}

enum Constant {
  gaugeAtSuccess,
  gaugeAtStreak,  // in addition, if the action before was a success, too
  gaugeAtFailure,
  gaugeAtRest,
  costOfPickUp,  // in stamina, like costOfWait
  costOfWait,
  rank1Rate1,  // the weights of its four finds, followed by their counts
  rank1Count1 = 10,
  // The weight of each of the first five finds; the next three: the weight of the sixth, the count of each of the five,
  // the count of the sixth.
  rank2Rate = 14,
  rank2LastRate,
  rank2Count,
  rank2LastCount,
  rank3Rate,           // the weight of each of its five finds
  rank4Rate1,          // the weights of its six finds
  costOfRank1 = 25,    // the additional cost of a pick-up at which the player chooses the find
  paramRateBase = 29,  // the weight of each parameter in the draw of the one on which a pick-up depends
  paramRatePartner,    // added for each partner whose card has the parameter
  rank1ParamMin,       // the least value that a pick-up may require, then the highest; both again for the other ranks
  rank4ParamMax = 38,
};

struct Pick {
  ItemID id{};
  int count = 0;
  int rate = 0;         // its weight
  DropItemType type{};  // None for an item that takes effect at once
};
std::vector<Pick> PicksOf(ShipCommandRank rank, const ModeConstants& constant);  // the possible finds; none at rank 0

// The chance of a great success in per cent, in steps of ten, for a pick-up that depends on a parameter.
int GreatSuccessRate(int current, int required);

}  // namespace Ikusei::Ship
