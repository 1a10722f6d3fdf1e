/*
 * Gives the tutorial's gacha a fixed id, typed as GachaId.
 */
#pragma once

#include "util/ids.h"

namespace TutorialUtil {
constexpr Manager::GachaId tutorial_gacha{10000};
}
