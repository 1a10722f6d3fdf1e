/*
 * Turns the elapsed share of a motion, from 0 to 1, into the distance from its start. None and
 * Spin give no distance.
 */
#include "events/anniversary/seventh/anniv_07_step.h"

#include <numbers>

namespace Anniv07LoginBonus {

static Vec2 OnCircle(float degrees) {
  const float angle = degrees * std::numbers::pi_v<float> / 180;
  return {std::cos(angle), std::sin(angle)};
}

Vec2 Anniv07Motion::EvaluatePosition(float progress) const {
  constexpr float verticalEndProgress = 0.6f, horizontalStartProgress = 0.4f;
  switch (motionType) {
    case Anniv07MotionType::Linear:
      return offset * progress;
    case Anniv07MotionType::Accelerate:
      return offset * (progress * progress);
    case Anniv07MotionType::SCurve:
      // The two directions overlap between 0.4 and 0.6. At 0.5, x has done 0.1 / 0.6, about 17%,
      // and y 0.5 / 0.6, about 83%.
      return {offset.x * std::clamp((progress - horizontalStartProgress) / (1 - horizontalStartProgress), 0.f, 1.f),
              offset.y * std::clamp(progress / verticalEndProgress, 0.f, 1.f)};
    case Anniv07MotionType::Arc:
      // Subtracting the starting point of the circle makes the distance zero at progress 0.
      return (OnCircle(startAngleDegrees + sweepAngleDegrees * progress) - OnCircle(startAngleDegrees)) * radius;
    case Anniv07MotionType::Shake:
      return offset * std::sin(2 * std::numbers::pi_v<float> * progress * float(shakeCycles));
    default:
      return {};
  }
}

}  // namespace Anniv07LoginBonus
