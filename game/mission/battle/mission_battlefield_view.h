// MissionBattlefieldView: the field on which the members fight, with the cut-ins of their skills; then the leaders'
// battle and what it has done to a disaster.
#pragma once

#include "engine/component.h"
#include "mission/battle/playback.h"

class Image;

namespace Mission {

class LeaderBattleShow;
class MissionMemberSkillCutInView;

class MissionBattlefieldView : public Component {
 public:
  // screen: the canvas's size. background: the name of the field's picture.
  Task<> Initialize(const Playback& playback, Vec2 screen, std::string_view background);
  void PlayAnimation();
  void SkipToResult();
  static void Describe(Description& d);

 private:
  Task<> SetUp(Vec2 screen);
  Task<> MakeMemberCutIn(PositionType position);
  void MakeLeaderBattle(Vec2 screen);

  Ref<Object> field, bgParticle, memberSkillCutInParent, wipeObject;
  Ref<Image> backgroundImage;
  Ref<LeaderBattleShow> leaderBattle;

  const Playback* playback = nullptr;
  std::map<PositionType, Ref<MissionMemberSkillCutInView>> memberSkillCutInViewDic;
};

}  // namespace Mission
