// The random drops of runs, contacts and explorations.
#pragma once

#include "data/caulis/dungeon_tables.h"
#include "data/items/rewards.h"
#include "server/base/call.h"
#include "server/base/draw_by_rate.h"

namespace Server {

const auto& DrawRow(Call& call, const auto& rows) {  // by its lottery_rate
  const auto* row = DrawByRate(call.chance, rows);
  Require(row != nullptr, "there is nothing to draw");
  return *row;
}

// One treasure of a drop group; isRare: only a rare one, or a normal one.
RewardInfo DrawTreasure(Call& call, int dropGroup, std::optional<bool> isRare = {});

// A special treasure that has dropped as often as it may in this turn, or a background that the player has already.
bool IsExhausted(const Call& call, const CaulisSpeciapDropItemLimitTable::Info& limit);

}  // namespace Server
