// LeaderBattleShow: the leaders' battle as a whole. Two words cross the screen, the leaders fire at each other, the
// screen turns white, and a disaster falls or changes.
#pragma once

#include "core/geometry.h"
#include "engine/component.h"
#include "mission/battle/battle.h"

class Image;

namespace Mission {

class MissionDisasterClosingCutIn;
class MissionLeaderBattleView;

class LeaderBattleShow : public Component {
 public:
  // The battle's figures and effects must be loaded. screen: the canvas's size.
  void Initialize(const Battle& battle, Vec2 screen);
  void PlayAnimation();  // the disaster falls or changes after nearly nine seconds
  void SkipToResult();

  std::function<void()> onCovered;  // called when the battlefield can't be seen any more
  std::function<void()> onLight;    // called when the screen is all white
  std::function<void()> onOver;     // called when the leaders are gone and the white is about to fade

  static void Describe(Description& d);

 private:
  void At(double frames, std::function<void()> step);
  void PlayBand();
  void BounceLetters();

  Ref<Object> leaderBattleBand, leaderCharParent, battleCharParent, cutInParent, motes;
  Ref<Image> fullScreenFinalFadeImage, leaderBattleBandImage;
  std::vector<Ref<Object>> battleFinish;  // the first is shown after any battle, the others for each position won
  Ref<MissionLeaderBattleView> leaderBattleCutInView;

  std::vector<Ref<Object>> finish;  // those that are shown for this battle
  Ref<MissionDisasterClosingCutIn> disasterClosingCutIn;
};

}  // namespace Mission
