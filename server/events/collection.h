// The campaign for which all players collect an item. It runs beside the events of the calendar.
#pragma once

#include "data/items/rewards.h"
#include "server/base/call.h"

namespace Server {

// What a run of so many parts brings for it; nothing while it isn't open.
std::optional<RewardInfo> CollectInRun(Call& call, int parts);

}  // namespace Server
