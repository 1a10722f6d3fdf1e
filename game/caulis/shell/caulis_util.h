// Small functions that the screens of the Caulis event share.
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
// The player must confirm to resume a run this shortly before the event's end.
inline const TimeSpan NearlyEventEndTimeSpan = TimeSpan::FromMinutes(30);
}  // namespace CaulisEventConstantParameter

// The talks that a rise of the sympathy level unlocks: one for each new stage of the sympathy.
std::vector<int> MiniTalksBetween(int beforeLevel, int currentLevel);

// The talks that a run has unlocked. They are stored here until the choice of rooms plays them.
namespace CaulisEventReleasedMiniTalkManager {
void SetReleasedMiniTalkId(int beforeLevel, int currentLevel);
const std::vector<int>& GetCacheReleasedMiniTalkId();
void ClearCacheReleasedMiniTalkId();
}  // namespace CaulisEventReleasedMiniTalkManager

// Help windows that open by themselves the first time.
namespace CaulisHelpUtil {
bool IsForcedHelp(int id);  // whether this help hasn't been shown yet
void SaveHelpId(int id);
}  // namespace CaulisHelpUtil

// These position a mini character by one of its bones: they move it until the bone is where its feet were, or only to
// the side of that. Distances are in the units of its parent.
namespace CaulisEventMiniKyaraUtil {
using Bone = Z8MiniKyaraUtil::Z8MiniKyaraPosition::Bone;
void SetPositionWithCenterBone(Z8MiniKyara& miniKyara, Bone bone);
void SetPositionXWithCenterBone(Z8MiniKyara& miniKyara, Bone bone);
float GetDiffPosXWithCenterBone(const Z8MiniKyara& miniKyara, Bone bone);  // how far the bone is right of the feet
float GetHeadToBodyOffset(const Z8MiniKyara& miniKyara);                   // how far the head is right of the body
}  // namespace CaulisEventMiniKyaraUtil

Task<> StandBeastOn(Ref<Object> place, float scale);  // places the current event's beast there

namespace CaulisItemIconUtil {
void SetRewardIconSprites(const Manager::RewardInfo& rewardInfo, PresentItem& presentItem);  // only items react to taps
void SetScenarioRewardIconSprites(PresentItem& presentItem);  // shows the icon of an event story
}  // namespace CaulisItemIconUtil

}  // namespace CaulisEvent
