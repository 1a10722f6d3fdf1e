// The choreography of a skill's cut-in, as the master data writes it, and the curves that all cut-ins share. Timings
// and durations count frames, 30 a second.
#pragma once

#include "core/geometry.h"
#include "engine/motion/ease.h"
#include "util/ids.h"

namespace Mission {

struct CutInPositionInfo {
  int timing = 0;
  Vec2 pos;
  int duration = 0;
  Ease ease{};
};
using SkillMagicCirclePosInfo = CutInPositionInfo;

struct CutInScaleInfo {
  int timing = 0;
  float scale = 1;
  int duration = 0;
  Ease ease{};
};

struct AuraFadeInfo {
  int targetFlame = 0;  // the frame at which the fade ends
  int alpha = 0;        // 0 to 255
};

struct MemberCutInMotionInfo {
  std::vector<CutInPositionInfo> positionInfos;  // the camera's path
  std::vector<CutInScaleInfo> sizeInfos;         // the camera's zoom
  std::vector<CutInScaleInfo> magicCircleScaleInfos;
  int shakeTiming = 0, flash_timing = 0;
  std::vector<AuraFadeInfo> auraFadeInfos;
  std::vector<SkillMagicCirclePosInfo> skillMagicCirclePosInfos;
  bool skill_motion_trigger = false;  // the skill has a motion of its own, which begins at once
};

MemberCutInMotionInfo GetMemberCutInMotionInfo(Manager::MissionCharaId missionCharaId);

// Entries are separated by "@", their fields by "#". A bad entry is reported to developers; the first two functions
// then return the entries before it, the others none.
std::vector<CutInPositionInfo> GetCutInPositionInfo(std::string_view text);
std::vector<CutInScaleInfo> GetCutInSizeInfo(std::string_view text);
std::vector<AuraFadeInfo> GetAuraFadeInfo(std::string_view text);
std::vector<SkillMagicCirclePosInfo> GetSkillMagicCirclePosInfo(std::string_view text);

}  // namespace Mission

// Easing curves. The moves rise from 0 to 1 and linger on the way; the shakes end at 0.
namespace MiniCharaSkillCutInHelper {

Curve CameraMoveCurve();
Curve SkillNameTextMoveCurve();
Curve ShakeXCurve();
Curve ShakeYCurve();

}  // namespace MiniCharaSkillCutInHelper
