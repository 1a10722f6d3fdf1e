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
  gaugeAtStreak,  // beside that, when the action before was a success too
  gaugeAtFailure,
  gaugeAtRest,
  costOfPickUp,
  costOfWait,
  rank1Rate,  // four weights, then the counts of the same four
  rank1Count = 10,
  rank2Rate = 14,  // of the first five, then of the sixth; and their counts
  rank2LastRate,
  rank2Count,
  rank2LastCount,
  rank3Rate,         // of all five
  rank4Rate,         // six
  costOfRank1 = 25,  // of a sure pick-up, beside the common cost
  paramRateBase = 29,
  paramRatePartner,
  rank1ParamMin,  // and the maximum; then the other ranks
};

struct Pick {
  ItemID id{};
  int count = 0;
  int rate = 0;         // its weight
  DropItemType type{};  // none for an item that acts at once
};
std::vector<Pick> PicksOf(ShipCommandRank rank, const ModeConstants& constant);  // none at rank 0

// Of a pick-up that relies on a parameter, in steps of ten.
int GreatSuccessRate(int current, int required);

}  // namespace Ikusei::Ship
