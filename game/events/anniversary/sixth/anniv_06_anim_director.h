// Anniv06_animDirector: directs the show of the sixth anniversary. The first tap starts the scene's animation clip,
// which calls the functions below at certain moments. The last tap ends the show.
#pragma once

#include "engine/answer.h"
#include "engine/component.h"

class Animator;
class AnniversaryRewardController;
class Z8Button;
class Z8MiniKyara;

class Anniv06_animDirector : public Component {
 public:
  using Figures = std::map<int, Ref<Z8MiniKyara>>;  // by the ids of the mini characters
  Task<> Play(Figures figures);

  // ---- called by the animation clips
  void WinMorion(int country);  // the characters of this country, 1 to 5, cheer with voices
  void WinMorionAuto();         // the day's characters cheer without voices
  void DoorOpen();
  void Step4Start();  // shows the rewards
  void Step4End();
  void SE_flight();
  void SE_appear();

  static void Describe(Description& d);

 private:
  void MotionPlay(int country);
  static void VoicePlay(int country);

  Ref<Animator> doorAnimator;  // null except on the final day
  Ref<AnniversaryRewardController> rewardController;
  Ref<Z8Button> uiTapScreen;
  Figures miniCharaList;
  Signal isFinish;
};
