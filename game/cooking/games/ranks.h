// Decides how well a dish turns out, by the result of the minigame.
#pragma once

#include "data/cooking/cooking_types.h"

namespace Cooking {

constexpr float needleEnd = 278;  // the needle moves between -278 and this position

// These return how well the dish turns out.
CookResult RankOfNeedle(float x);          // for the frying pan
CookResult RankOfRoulette(float degrees);  // for the pot; the angle may include any number of turns
CookResult RankOfTracing(float filled,
                         float beside);  // the oven's: per cent of the lines, and of what lies beside them

}  // namespace Cooking
