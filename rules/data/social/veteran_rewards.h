#pragma once

namespace Manager {

// In the welcome campaign, experienced players ("veterans") invite beginners. A veteran gets one reward when a beginner
// enters their code, and another when the beginner has completed the campaign's tasks.
enum class VeteranRewardType : int32_t { InviteReward = 1, CompleteReward = 3 };

}  // namespace Manager
