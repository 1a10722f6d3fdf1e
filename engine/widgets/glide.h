// How a content glides on after a finger has thrown it.
#pragma once

#include "core/geometry.h"

constexpr float wheelStep = 80;  // canvas units a turn of the mouse's wheel

// Returns the speed during a drag, in which the last moments count most. way: how far the drag went in this frame.
inline Vec2 SpeedInDrag(Vec2 speed, Vec2 way, float seconds) {
  constexpr float measuredTime = 0.05f;
  return seconds > 0 ? Mix(speed, way / seconds, 1 - std::exp(-seconds / measuredTime)) : speed;
}

// Returns the speed that is left after gliding for so long; 0 when it has become too slow to see.
inline float SpeedInGlide(float speed, float seconds) {
  constexpr float leftAfterASecond = 0.135f;
  const float left = speed * std::pow(leftAfterASecond, seconds);
  return std::abs(left) < 1 ? 0 : left;
}
