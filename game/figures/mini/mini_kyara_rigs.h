// The two ways to drive a mini character's template.
#pragma once

#include "figures/mini/z8_mini_kyara.h"

class ClipPlayer;

// Drives figures whose root has an Animator: those of the cast.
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

// Drives figures whose root has a ClipPlayer: beasts and disasters. Clips are found by a part of their name, such as
// "_attack"; after one that doesn't loop, the first clip plays again.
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

// For a scene that holds a figure without a controller: numbers the figure's sorting groups, the first on top.
class MiniKyaraFixer : public Component {
 public:
  void OnStart() override;
};
