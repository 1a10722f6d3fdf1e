// The vocabulary in which the seventh anniversary's scenes are written. A scene is a list of groups, a group a list of
// steps that run side by side, and a step moves one character.
#pragma once

#include "core/geometry.h"
#include "util/ids.h"

namespace Anniv07LoginBonus {

enum class Anniv07MotionType { None, Linear, Accelerate, SCurve, Arc, Spin, Shake };

// A way from where the character stands. Angles are in degrees, counter-clockwise.
struct Anniv07Motion {
  Anniv07MotionType motionType = Anniv07MotionType::None;
  float durationSeconds = 0;
  Vec2 offset;  // the way; for Shake how far it goes
  float radius = 0, startAngleDegrees = 0, sweepAngleDegrees = 0;
  float spinAngleDegrees = 0;
  int shakeCycles = 0;

  static constexpr Anniv07Motion Wait(float seconds) { return {.durationSeconds = seconds}; }
  static constexpr Anniv07Motion Linear(Vec2 offset, float seconds) {
    return {Anniv07MotionType::Linear, seconds, offset};
  }
  static constexpr Anniv07Motion Accelerate(Vec2 offset, float seconds) {
    return {Anniv07MotionType::Accelerate, seconds, offset};
  }
  static constexpr Anniv07Motion SCurve(Vec2 offset, float seconds) {  // first up or down, then aside
    return {Anniv07MotionType::SCurve, seconds, offset};
  }
  static constexpr Anniv07Motion Arc(float radius, float startAngle, float sweepAngle, float seconds) {
    return {.motionType = Anniv07MotionType::Arc,
            .durationSeconds = seconds,
            .radius = radius,
            .startAngleDegrees = startAngle,
            .sweepAngleDegrees = sweepAngle};
  }
  static constexpr Anniv07Motion Spin(float angle, float seconds) {
    return {.motionType = Anniv07MotionType::Spin, .durationSeconds = seconds, .spinAngleDegrees = angle};
  }
  static constexpr Anniv07Motion Shake(Vec2 offset, int cycles, float seconds) {
    return {
        .motionType = Anniv07MotionType::Shake, .durationSeconds = seconds, .offset = offset, .shakeCycles = cycles};
  }

  // After a share of its time.
  Vec2 EvaluatePosition(float progress) const;
  float EvaluateRotation(float progress) const { return spinAngleDegrees * progress; }
};

enum class Anniv07StartTrigger { Immediate, AfterStep, AtStepProgress };
enum class Anniv07EffectType { None, MovingMagic };
enum class Anniv07SlotPosition { Keep, Entry, Wave, Layout, Zoom, FinalEntry };

struct Anniv07Step {
  int SlotIndex = 0;  // whom it moves
  Anniv07StartTrigger StartTrigger = Anniv07StartTrigger::Immediate;
  int WaitStepIndex = 0;  // an earlier step of the group
  float WaitProgress = 0.5f;
  float DelaySeconds = 0;

  Anniv07SlotPosition WarpPosition = Anniv07SlotPosition::Keep;
  MiniKyaraAnimation MiniKyaraMotion = MiniKyaraAnimation::none;
  std::optional<Anniv07Motion> Motion;  // unless it moves to a position
  Anniv07SlotPosition MoveToPosition = Anniv07SlotPosition::Keep;
  float MoveSeconds = 0;
  float ScaleRate = 1;  // at the end of that move

  std::string VoiceName;
  bool IsWaitVoiceEnd = false;  // the step lasts as long as the voice
  std::string SeName;
  Anniv07EffectType EffectType = Anniv07EffectType::None;
  float EffectDelaySeconds = 0;

  bool IsHideAtEnd = false;
  bool IsResumeAnimatorAtEnd = false;  // the scene's clip goes on from here, not only after the whole group
};

namespace Anniv07Se {
constexpr const char *Flight = "7thanniv_flight_se", *Chara807Flight = "7thanniv_chara807_flight_se",
                     *Motion = "7thanniv_minichara_motion_se", *Rise = "7thanniv_rise_se",
                     *Magic = "movingmagic_story_se";
}

}  // namespace Anniv07LoginBonus
