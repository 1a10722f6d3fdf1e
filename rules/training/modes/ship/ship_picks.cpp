/*
 * Builds the list of possible finds for a rank from the mode's constants, and computes the chance
 * of a great success.
 */
#include "training/modes/ship/ship_picks.h"

#include <cmath>

#include "util/names.h"

namespace Ikusei::Ship {

using enum DropItemType;

std::vector<Pick> PicksOf(ShipCommandRank rank, const ModeConstants& constant) {
  using Util::en;
  // Places 0 to 3 take their weights from constants 6 to 9 and their counts from 10 to 13.
  const auto drop = [&](int id, int place, DropItemType type) {
    return Pick{ItemID(id), constant[rank1Count1 + place], constant[rank1Rate1 + place], type};
  };
  const auto treasure = [&](int id) { return Pick{ItemID(id), constant[rank2Count], constant[rank2Rate], Rare}; };
  // Unlike in drop, place is the full index of the weight, so that rank 3 can share one weight and
  // rank 4 can use six in a row.
  const auto item = [&](int id, int place) { return Pick{ItemID(id), 1, constant[place], None}; };
  switch (rank) {
    case ShipCommandRank::Rank0:
      return {};
    case ShipCommandRank::Rank1:
      return {drop(305, 0, Normal), drop(306, 1, Rare), drop(307, 2, Rare), drop(int(en), 3, Normal)};
    case ShipCommandRank::Rank2:
      return {treasure(300), treasure(301), treasure(302),
              treasure(303), treasure(304), {en, constant[rank2LastCount], constant[rank2LastRate], Normal}};
    case ShipCommandRank::Rank3:
      return {item(114, rank3Rate), item(115, rank3Rate), item(116, rank3Rate), item(117, rank3Rate),
              item(118, rank3Rate)};
    case ShipCommandRank::Rank4:
      return {item(103, rank4Rate1),     item(104, rank4Rate1 + 1), item(105, rank4Rate1 + 2),
              item(110, rank4Rate1 + 3), item(112, rank4Rate1 + 4), item(109, rank4Rate1 + 5)};
  }
}

int GreatSuccessRate(int current, int required) {
  if (required <= 0) return 0;
  // Rounds up to the next ten: 45 of 100 gives 4.5, then 5, then 50. The check above prevents a
  // division by zero.
  return std::min(int(std::ceil(float(current) / float(required) * 10)) * 10, 100);
}

}  // namespace Ikusei::Ship
