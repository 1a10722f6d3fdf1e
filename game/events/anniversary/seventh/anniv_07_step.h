// The data types that describe the scenes of the seventh anniversary's show. A scene is a list of groups. The steps of
// a group run at the same time, and each step moves one character.
#pragma once

#include "core/geometry.h"
#include "util/ids.h"

namespace Anniv07LoginBonus {

enum class Anniv07MotionType { None, Linear, Accelerate, SCurve, Arc, Spin, Shake };

// A movement from the character's current position. Angles are in degrees, counter-clockwise.
struct Anniv07Motion {
  Anniv07MotionType motionType = Anniv07MotionType::None;
  float durationSeconds = 0;
  Vec2 offset;  // the distance to move; for Shake, how far the character shakes to each side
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
  static constexpr Anniv07Motion SCurve(Vec2 offset, float seconds) {  // moves vertically first, then sideways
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

  // The distance from the start, and the rotation, after this share of the duration.
  Vec2 EvaluatePosition(float progress) const;
  float EvaluateRotation(float progress) const { return spinAngleDegrees * progress; }
};

enum class Anniv07StartTrigger { Immediate, AfterStep, AtStepProgress };
enum class Anniv07EffectType { None, MovingMagic };
// Keep: where the character is. Wave and Layout: its positions in Anniv07Slot. Entry and FinalEntry: outside the
// screen. Zoom: in front of the others.
enum class Anniv07SlotPosition { Keep, Entry, Wave, Layout, Zoom, FinalEntry };

struct Anniv07Step {
  int SlotIndex = 0;  // the character to move
  Anniv07StartTrigger StartTrigger = Anniv07StartTrigger::Immediate;
  int WaitStepIndex = 0;      // the earlier step of the group that the trigger refers to
  float WaitProgress = 0.5f;  // with AtStepProgress: how far that step must be
  float DelaySeconds = 0;

  Anniv07SlotPosition WarpPosition = Anniv07SlotPosition::Keep;
  MiniKyaraAnimation MiniKyaraMotion = MiniKyaraAnimation::none;
  std::optional<Anniv07Motion> Motion;  // ignored if MoveToPosition is set
  Anniv07SlotPosition MoveToPosition = Anniv07SlotPosition::Keep;
  float MoveSeconds = 0;
  float ScaleRate = 1;  // the character's scale at the end of the move to MoveToPosition

  std::string VoiceName;
  bool IsWaitVoiceEnd = false;  // the step ends only when the voice has ended
  std::string SeName;
  Anniv07EffectType EffectType = Anniv07EffectType::None;
  float EffectDelaySeconds = 0;

  bool IsHideAtEnd = false;
  // The paused animation clip resumes when this step ends, instead of after the whole group.
  bool IsResumeAnimatorAtEnd = false;
};

namespace Anniv07Se {
constexpr const char *Flight = "7thanniv_flight_se", *Chara807Flight = "7thanniv_chara807_flight_se",
                     *Motion = "7thanniv_minichara_motion_se", *Rise = "7thanniv_rise_se",
                     *Magic = "movingmagic_story_se";
}

}  // namespace Anniv07LoginBonus
