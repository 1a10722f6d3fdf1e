// The rewards that an ordeal room can drop.
#pragma once

#include "data/caulis/caulis_ids.h"
#include "data/items/rewards.h"

namespace CaulisEvent {

// Special rewards come first, then all others by id. Leaves out duplicates, and rewards that have reached their limit.
std::vector<Manager::RewardInfo> DropsOf(Manager::EventId event, Manager::DungeonId room);

}  // namespace CaulisEvent
