// The game's days, which begin at four in the morning.
#pragma once

#include "core/date_time.h"

namespace Manager::GameData {

constexpr int gameUpdateTimeHour = 4;  // when the game's day begins
DateTime StartOfDay(DateTime time);    // of the game's day that a moment belongs to

}  // namespace Manager::GameData
