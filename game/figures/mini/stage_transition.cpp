/*
 * Creates a curtain from a template, plays its states and destroys it. The stored animator tells
 * whether a curtain exists; the timed transitions wait for fixed times, not for the animator.
 */
#include "figures/mini/stage_transition.h"

#include "engine/description.h"
#include "engine/motion/animator.h"

static const KnownComponent<MiniCharaStageTransition> knownMiniCharaStageTransition;

void MiniCharaStageTransition::Describe(Description& d) {
  using T = MiniCharaStageTransition;
  d.Members<&T::curtainTemplate>();
}

void MiniCharaStageTransition::CreateCurtain() {
  stageTransitionAnimator = Instantiate(*curtainTemplate, &object);
  stageTransitionAnimator->object.Fill();
}

Task<> MiniCharaStageTransition::StageTransitionIn() {
  // A curtain left from an earlier transition goes first, so that two don't overlap.
  CompleteTransitionOut();
  CreateCurtain();
  co_await Seconds(1);
}

Task<> MiniCharaStageTransition::StageTransitionOut() {
  const Ref<Animator> curtain = stageTransitionAnimator;
  if (!curtain) co_return;
  curtain->SetTrigger("TransitionOut");
  curtain->Play("transition_out");
  co_await Seconds(1.5);
  if (stageTransitionAnimator == curtain) CompleteTransitionOut();  // otherwise the next curtain has replaced it
}

void MiniCharaStageTransition::CompleteTransitionIn() {
  if (!stageTransitionAnimator) CreateCurtain();
  // Starting the state at 1, its end, shows the curtain closed without the motion.
  stageTransitionAnimator->Play("transition_in", 0, 1);
}

void MiniCharaStageTransition::CompleteTransitionOut() {
  if (const Ref<Animator> curtain = std::exchange(stageTransitionAnimator, nullptr)) Destroy(curtain->object);
}
