// How well a dish turns out.
#pragma once

#include "data/cooking/cooking_types.h"

namespace Cooking {

constexpr float needleEnd = 278;  // it sweeps from -278 to there

CookResult RankOfNeedle(float x);          // the frying pan's
CookResult RankOfRoulette(float degrees);  // the pot's; any number of turns
CookResult RankOfTracing(float filled,
                         float beside);  // the oven's: per cent of the lines, and of what lies beside them

}  // namespace Cooking
