// Lists of what a player got at once: a thousand rewards of one item are one line.
#pragma once

#include "data/items/rewards.h"

namespace Manager {

// In the order in which each kind comes first.
std::vector<RewardInfo> SumsOfEachKind(std::span<const RewardInfo> rewards);

}  // namespace Manager
