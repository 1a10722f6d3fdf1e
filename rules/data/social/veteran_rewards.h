#pragma once

namespace Manager {

// The rewards of a veteran in the welcome campaign: when beginners accept the code, and when they complete their tasks.
enum class VeteranRewardType : int32_t { InviteReward = 1, CompleteReward = 3 };

}  // namespace Manager
