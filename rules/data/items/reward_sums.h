// Adds up equal rewards for lists: a thousand rewards of one item become one line.
#pragma once

#include "data/items/rewards.h"

namespace Manager {

// One reward for each type and id, in the order of first occurrence.
std::vector<RewardInfo> SumsOfEachKind(std::span<const RewardInfo> rewards);

}  // namespace Manager
