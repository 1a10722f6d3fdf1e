// Decides how well a dish turns out, by the result of the minigame.
#pragma once

#include "data/cooking/cooking_types.h"

namespace Cooking {

constexpr float needleEnd = 278;  // the needle moves between -278 and this position

// These return how well the dish turns out.
CookResult RankOfNeedle(float x);          // for the frying pan
CookResult RankOfRoulette(float degrees);  // for the pot; the angle may include any number of turns
// For the oven: how much of the lines is painted, and how much beside them, in per cent.
CookResult RankOfTracing(float filled, float beside);

}  // namespace Cooking
