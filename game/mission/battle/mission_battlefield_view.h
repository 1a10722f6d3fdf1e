// MissionBattlefieldView: the field on which the members fight, with the cut-ins of their skills; then the leaders'
// battle and what it has done to a disaster.
#pragma once

#include "engine/component.h"
#include "mission/battle/playback.h"

class Image;
class Text;

namespace Mission {

class MissionDisasterClosingCutIn;
class MissionLeaderBattleView;
class MissionMemberSkillCutInView;

class MissionBattlefieldView : public Component {
 public:
  Task<> Initialize(const Playback& playback, Vec2 screen, std::string background);
  void PlayAnimation();
  void SkipToResult();
  static void Describe(Description& d);

 private:
  Task<> MakeMemberCutIn(PositionType position);
  void MakeLeaderBattle(Vec2 screen);
  void PlayLeaderBattle();
  void PlayLeaderBattleBand();
  void PlayFinish();

  Ref<Object> field, bgParticle, memberSkillCutInParent, cutInParent, wipeObject, leaderBattleBand, leaderCharParent,
      battleCharParent;
  Ref<Image> backgroundImage, fullScreenFinalFadeImage;
  std::vector<Ref<Object>> battleFinish;  // in any battle; then for each position won
  Ref<MissionLeaderBattleView> leaderBattleCutInView;

  const Playback* playback = nullptr;
  std::map<PositionType, Ref<MissionMemberSkillCutInView>> memberSkillCutInViewDic;
  Ref<MissionDisasterClosingCutIn> disasterClosingCutIn;
};

}  // namespace Mission
