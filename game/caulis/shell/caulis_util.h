// Small records and helpers that the screens of the Caulis event share.
#pragma once

#include "core/date_time.h"
#include "engine/task.h"
#include "figures/mini/z8_mini_kyara_position.h"

class PresentItem;
class Z8MiniKyara;
namespace Manager {
struct RewardInfo;
}

namespace CaulisEvent {

namespace CaulisEventConstantParameter {
inline const TimeSpan NearlyEventEndTimeSpan = TimeSpan::FromMinutes(30);  // resuming a run this late asks first
}

// One talk for each change of the sympathy's stage on the way from one level to the other.
std::vector<int> MiniTalksBetween(int beforeLevel, int currentLevel);

// The talks that a run has released, until the room selection has played them.
namespace CaulisEventReleasedMiniTalkManager {
void SetReleasedMiniTalkId(int beforeLevel, int currentLevel);
const std::vector<int>& GetCacheReleasedMiniTalkId();
void ClearCacheReleasedMiniTalkId();
}  // namespace CaulisEventReleasedMiniTalkManager

// Help windows that open by themselves, once.
namespace CaulisHelpUtil {
bool IsForcedHelp(int id);  // it has not been shown yet
void SaveHelpId(int id);
}  // namespace CaulisHelpUtil

// Places a mini character by one of its bones instead of its feet.
namespace CaulisEventMiniKyaraUtil {
using Bone = Z8MiniKyaraUtil::Z8MiniKyaraPosition::Bone;
void SetPositionWithCenterBone(Z8MiniKyara& miniKyara, Bone bone);
void SetPositionXWithCenterBone(Z8MiniKyara& miniKyara, Bone bone);
float GetDiffPosXWithCenterBone(const Z8MiniKyara& miniKyara, Bone bone);
float GetHeadToBodyOffset(const Z8MiniKyara& miniKyara);
}  // namespace CaulisEventMiniKyaraUtil

Task<> StandBeastOn(Ref<Object> place, float scale);  // that of the current event

namespace CaulisItemIconUtil {
void SetRewardIconSprites(const Manager::RewardInfo& rewardInfo, PresentItem& presentItem);  // only items take taps
void SetScenarioRewardIconSprites(PresentItem& presentItem);
}  // namespace CaulisItemIconUtil

}  // namespace CaulisEvent
