// The random drops of runs, contacts and explorations.
#pragma once

#include "data/caulis/dungeon_tables.h"
#include "data/items/rewards.h"
#include "server/base/call.h"
#include "server/base/draw_by_rate.h"

namespace Server {

const auto& DrawRow(Call& call, const auto& rows) {  // each as likely as its lottery_rate says
  const auto* row = DrawByRate(call.chance, rows);
  Require(row != nullptr, "there is nothing to draw");
  return *row;
}

// Draws one treasure of a drop group: with isRare only a rare one (true) or a normal one (false).
RewardInfo DrawTreasure(Call& call, int dropGroup, std::optional<bool> isRare = {});

int KindOf(const CaulisSpeciapDropItemLimitTable::Info& limit);  // its key in Caulis::limitedDrops

// Whether a special treasure can't drop any more: it has dropped as often as it may in this turn of the event, or it is
// a background that the player has already.
bool IsExhausted(const Call& call, const CaulisSpeciapDropItemLimitTable::Info& limit);

}  // namespace Server
