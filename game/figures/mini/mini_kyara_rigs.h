// The two ways to drive a mini character's template.
#pragma once

#include "figures/mini/z8_mini_kyara.h"

class ClipPlayer;

// For a figure whose root has an Animator: the cast.
class MiniKyaraAnimatorController : public Z8MiniKyara {
 public:
  void PlayAnimation(MiniKyaraAnimation anim) override;
  void StopAnimation(MiniKyaraAnimation anim) override;
  void SetMotionTime(std::string_view stateName, float normalizedTime) override;
  void SetAnimatorSpeed(float speed) override;
  void ForceReset() override;
  Animator* AfAnimator() const override { return animator.Get(); }

 private:
  std::string_view RigKind() const override { return "Animator"; }
  void InitRig(Object& figure) override;

  Ref<Animator> animator;
};

// For a figure whose root has a ClipPlayer: beasts and disasters. Its clips are found by a part of their name, such as
// "_attack"; after one that doesn't loop it returns to the first.
class MiniKyaraSkeletonController : public Z8MiniKyara {
 public:
  void PlayAnimation(MiniKyaraAnimation anim) override;
  void StopAnimation(MiniKyaraAnimation) override { PlayDefault(); }
  void SetMotionTime(std::string_view stateName, float normalizedTime) override;
  void SetAnimatorSpeed(float speed) override;

  static std::string_view GetAnimationPattern(MiniKyaraAnimation anim);
  static bool IsLoop(std::string_view animName);

 private:
  std::string_view RigKind() const override { return "Skeleton"; }
  void InitRig(Object& figure) override;
  std::string ResolveAnimationName(std::string_view pattern) const;
  std::string ResolveStateName(std::string_view stateName) const;
  void PlaySkeletonAnimation(std::string_view animName, bool loops, float normalizedTime = 0);
  void PlayDefault();

  Ref<ClipPlayer> skeletonAnim;
  std::string defaultAnimationName;
};

// Numbers the sorting groups of the figure below it, the first on top, for a scene that holds one without a controller.
class MiniKyaraFixer : public Component {
 public:
  void OnStart() override;
};
