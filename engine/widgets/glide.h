// How a content glides on after a finger has thrown it.
#pragma once

#include "core/geometry.h"

constexpr float wheelStep = 80;  // canvas units a turn of the mouse's wheel

// The last moments of a drag decide: way is how far it went in this frame.
inline Vec2 SpeedInDrag(Vec2 speed, Vec2 way, float seconds) {
  constexpr float measuredTime = 0.05f;
  return seconds > 0 ? Mix(speed, way / seconds, 1 - std::exp(-seconds / measuredTime)) : speed;
}

inline float SpeedInGlide(float speed, float seconds) {
  constexpr float leftAfterASecond = 0.135f;
  const float left = speed * std::pow(leftAfterASecond, seconds);
  return std::abs(left) < 1 ? 0 : left;
}
