// What an ordeal room can drop.
#pragma once

#include "data/caulis/caulis_ids.h"
#include "data/items/rewards.h"

namespace CaulisEvent {

// The special rewards first, then all others by id, each once. Those that have dropped often enough are left out.
std::vector<Manager::RewardInfo> DropsOf(Manager::EventId event, Manager::DungeonId room);

}  // namespace CaulisEvent
