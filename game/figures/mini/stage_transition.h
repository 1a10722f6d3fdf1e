// MiniCharaStageTransition: a curtain that closes over the mini characters' stage and opens again.
#pragma once

#include "engine/component.h"

class Animator;

class MiniCharaStageTransition : public Component {
 public:
  Task<> StageTransitionIn();
  Task<> StageTransitionOut();
  void CompleteTransitionIn();   // closes the curtain at once
  void CompleteTransitionOut();  // removes the curtain at once

  static void Describe(Description& d);

 private:
  void CreateCurtain();

  Ref<Animator> curtainTemplate;
  Ref<Animator> stageTransitionAnimator;
};
