#pragma once

namespace Manager {

// What a veteran of the welcome campaign earns: when beginners accept the code, and when they complete their tasks.
enum class VeteranRewardType : int32_t { InviteReward = 1, CompleteReward = 3 };

}  // namespace Manager
