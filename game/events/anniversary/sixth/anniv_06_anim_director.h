// Anniv06_animDirector: the sixth anniversary's course. A first tap starts the scene's clip, which calls the operations
// below at its moments; a last one ends the show.
#pragma once

#include "engine/answer.h"
#include "engine/component.h"

class Animator;
class AnniversaryRewardController;
class Z8Button;
class Z8MiniKyara;

class Anniv06_animDirector : public Component {
 public:
  using Figures = std::map<int, Ref<Z8MiniKyara>>;  // by their mini characters
  Task<> Play(Figures figures);

  // ---- what the clips call
  void WinMorion(int country);  // a group of the cast cheers aloud
  void WinMorionAuto();         // the day's group, without voices
  void DoorOpen();
  void Step4Start();  // the rewards
  void Step4End();
  void SE_flight();
  void SE_appear();

  static void Describe(Description& d);

 private:
  void MotionPlay(int country);
  static void VoicePlay(int country);

  Ref<Animator> doorAnimator;  // there is a door on the final day
  Ref<AnniversaryRewardController> rewardController;
  Ref<Z8Button> uiTapScreen;
  Figures miniCharaList;
  Signal isFinish;
};
