// MiniCharaStageTransition: a curtain that closes over the mini characters' stage and opens again.
#pragma once

#include "engine/component.h"

class Animator;

class MiniCharaStageTransition : public Component {
 public:
  Task<> StageTransitionIn();
  Task<> StageTransitionOut();
  void CompleteTransitionIn();   // closed at once
  void CompleteTransitionOut();  // gone at once

  static void Describe(Description& d);

 private:
  void CreateCurtain();

  Ref<Animator> curtainTemplate;
  Ref<Animator> stageTransitionAnimator;
};
