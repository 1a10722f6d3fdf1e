// What runs, contacts and explorations draw by lot.
#pragma once

#include "data/caulis/dungeon_tables.h"
#include "data/items/rewards.h"
#include "server/base/call.h"

namespace Server {

size_t DrawByRate(Call& call, const auto& rows) {  // the index of a row, by its lottery_rate
  int sum = 0;
  for (const auto& row : rows) sum += row.lottery_rate;
  int drawn = call.chance.Int(0, sum);
  size_t index = 0;
  while (index + 1 < rows.size() && drawn >= rows[index].lottery_rate) drawn -= rows[index++].lottery_rate;
  return index;
}

// One treasure of a drop group; isRare: only a rare one, or a normal one.
RewardInfo DrawTreasure(Call& call, int dropGroup, std::optional<bool> isRare = {});

// A special treasure that has dropped as often as it may in this turn, or a background that the player has already.
bool IsExhausted(const Call& call, const CaulisSpeciapDropItemLimitTable::Info& limit);

}  // namespace Server
