// The campaign for which all players collect an item. It runs beside the events of the calendar.
#pragma once

#include "data/items/rewards.h"
#include "server/base/call.h"

namespace Server {

// What a run of so many parts brings for it; nothing for one that ended outside the gathering.
std::optional<RewardInfo> CollectInRun(Call& call, DateTime ended, int parts);

}  // namespace Server
