/*
 * Maps each minigame's raw result to one of three ranks by fixed thresholds, and keeps no state.
 */
#include "cooking/games/ranks.h"

#include <cmath>

namespace Cooking {

using enum CookResult;

CookResult RankOfNeedle(float x) {
  constexpr float completeEnd = -0.5f, successEnd = 193.7f;
  if (x <= completeEnd) return Complete;
  return x <= successEnd ? Success : GreatSuccess;
}

CookResult RankOfRoulette(float degrees) {
  // Floor brings negative angles into range too: -90 becomes 270, which ranks as Success.
  const float angle = degrees - 360 * std::floor(degrees / 360);
  if (angle < 180 || angle >= 315) return Complete;
  return angle < 225 ? GreatSuccess : Success;
}

CookResult RankOfTracing(float filled, float beside) {
  if (filled > 73 && beside < 18) return GreatSuccess;
  return filled > 60 && beside < 35 ? Success : Complete;
}

}  // namespace Cooking
