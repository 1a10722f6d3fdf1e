// MissionCharactersView: the player's party on its way through the battle, from the camp to the field and back.
#pragma once

#include "engine/component.h"
#include "mission/battle/playback.h"

namespace Mission {

class MissionMiniChara;

class MissionCharactersView : public Component {
 public:
  Task<> Initialize(const Playback& playback);
  void PlayAnimation();
  void SkipToResult();

  void ShowAllCharacter(bool isShown);
  void ShowCharacter(PositionType position, bool isShown);
  void StopContinuationParticle();  // stops the lasting effects of all members but the leader

  static void Describe(Description& d);

 private:
  Task<> MakeFighters();  // makes one in each frame
  void PlayBaseCamp();
  void PlayBattlefield();
  void PlayPhase(int phase);
  void AnimateResult(double delayedTime);
  void ForAll(const auto& action, int from = 0) const;

  Ref<Object> miniCharaParent;
  const Playback* playback = nullptr;
  std::vector<Ref<MissionMiniChara>> fighters;  // indexed by place
};

}  // namespace Mission
