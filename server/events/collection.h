// The campaign for which all players collect an item. It runs beside the events of the calendar.
#pragma once

#include "data/items/rewards.h"
#include "server/base/call.h"

namespace Server {

// The items that a run with this many parts brings; none if the run ended outside the campaign's gathering time.
std::optional<RewardInfo> CollectInRun(Call& call, DateTime ended, int parts);

DateTime EndOfCollection(const Call& call);  // of the one that runs, or else of the last; Min if there was none

}  // namespace Server
